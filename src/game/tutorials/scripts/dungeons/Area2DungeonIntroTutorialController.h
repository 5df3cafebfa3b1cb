#pragma once

#include "game/dungeons/IDungeonReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Lets the party lose to the last boss before the dungeons are unlocked, then leads the player into the first dungeon.
// Off as shipped.
class Area2DungeonIntroTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "Area2DungeonIntro";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;

	IDungeonReader& dungeonCache = Inject();
};

} // namespace critters

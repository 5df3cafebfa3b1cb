#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Points at the button that leads back to the highest stage once the party has become stronger. Off as shipped.
class ResumeAdventureTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "ResumeAdventure";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;
	void OnVictory(BattleType type);
};

} // namespace critters

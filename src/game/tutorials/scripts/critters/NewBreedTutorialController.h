#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// Lets the party lose to the fourth boss, then teaches breeding.
class NewBreedTutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "Breed";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool IsDone() override;
	void Prepare() override;
	void Complete() override;

private:
	Task<> Script(std::int8_t step) override;
	bool IsItsBoss(BattleType type) const;
};

} // namespace critters

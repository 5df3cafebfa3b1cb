#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"

namespace critters {

// For AutoBossDefaultGameFlowController: announces the first boss, and explains it when the fight starts. Off as
// shipped.
class AutoBoss1TutorialController final : public BaseTutorialController {
public:
	static constexpr const char* TutorialId = "Boss1Intro";

	using BaseTutorialController::BaseTutorialController;

	std::string tutorialKey() const override { return TutorialId; }
	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;

private:
	Task<> Script(std::int8_t step) override;
	void OnBattleSetup(BattleType type);
};

} // namespace critters

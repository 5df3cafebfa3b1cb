#pragma once

#include "game/battle/flows/DefaultGameFlowController.h"

namespace critters {

// A variant of the campaign flow in which the boss of the latest stage comes automatically when the stage's progress is
// complete. After a defeat the player farms the stage, and starts the next boss fight by hand.
class AutoBossDefaultGameFlowController final : public DefaultGameFlowController {
public:
	using DefaultGameFlowController::DefaultGameFlowController;

	Task<> Prepare(Ref<GameStateController> gameStateController) override;
	// Returns false while another change of the flow is in progress. The request is then dropped.
	bool TriggerBossFight() override;

private:
	Task<> ResetStage() override;
	void StartNewGameplayFlow() override;
	Task<> SetupDefaultBattle() override;
	void OnVictory() override;
	void OnDefeat() override;

	bool IsBossBattle() const;
	Task<> WalkToBoss(CancellationToken cancellation);

	bool autoChallengeBoss = true;
};

} // namespace critters

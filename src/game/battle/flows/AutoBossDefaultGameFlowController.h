#pragma once

#include "game/battle/flows/DefaultGameFlowController.h"

// A campaign in which the boss of the latest stage comes by itself once the stage's progress is complete. After a
// defeat against it the stage is farmed, until the player asks for the boss again. It is made like the default flow.
class AutoBossDefaultGameFlowController final : public DefaultGameFlowController {
public:
	using DefaultGameFlowController::DefaultGameFlowController;

	Task<> Prepare(Ref<GameStateController> gameStateController) override;
	// False while the flow is busy; the request is then dropped.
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

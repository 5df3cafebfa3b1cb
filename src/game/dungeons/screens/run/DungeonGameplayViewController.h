#pragma once

#include "engine/tasks/Task.h"
#include "game/battle/flows/DungeonGameFlowController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/screens/CampaignGameplayView.h"
#include "game/ui/controllers/ViewController.h"

// The battle of a dungeon run: it makes the battle scene and the flow that leads through the waves, and puts the HUD on
// the same view as the campaign does.
class DungeonGameplayViewController final : public ViewController<CampaignGameplayView> {
public:
	explicit DungeonGameplayViewController(ViewControllerContext& context) : ViewController(context) {}

	// Once the view is loaded. The run has begun when this ends.
	Task<> CreateGameController(CancellationToken cancellation);
	void ForceStop() { gameFlowController->ForceStop(); }
	void RestartGameplay() { gameFlowController->Start(); }
	void Dispose() override;

private:
	Ref<GameStateController> gameStateController;
	std::shared_ptr<DungeonGameFlowController> gameFlowController;
};

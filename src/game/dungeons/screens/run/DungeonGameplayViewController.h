#pragma once

#include "game/battle/flows/DungeonGameFlowController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/screens/CampaignGameplayView.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Runs the battle of a dungeon run. It creates the battle scene and the controller that leads through the waves, and
// adds the HUD to the same view as in the campaign.
class DungeonGameplayViewController final : public ViewController<CampaignGameplayView> {
public:
	explicit DungeonGameplayViewController(ViewControllerContext& context) : ViewController(context) {}

	// Call it when the view has loaded. The run has started when the task completes.
	Task<> CreateGameController(CancellationToken cancellation);
	void ForceStop() { gameFlowController->ForceStop(); }
	void RestartGameplay() { gameFlowController->Start(); }
	void Dispose() override;

private:
	Ref<GameStateController> gameStateController;
	std::shared_ptr<DungeonGameFlowController> gameFlowController;
};

} // namespace critters

#include "game/shell/GameModeFactory.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/dungeons/DungeonService.h"
#include "game/shell/MainViewController.h"
#include "game/tutorials/TutorialService.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/widgets/InputBlock.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double DungeonSettleTime = 0.25; // seconds before the clouds open
}

Task<> GameModeFactory::CreateCampaign(
	bool skipTransition, MenuTabType initialMenuTab, std::function<void()> onCloudTransitionIn) {
	const InputBlock block("CampaignGameplayTransition");
	if (!skipTransition) co_await mainView->CloudTransitionIn(disposeToken());
	co_await LeaveGameMode(onCloudTransitionIn);
	co_await EnterGameMode(viewControllerFactory.CreateCampaignMode(wallet, popupStack, initialMenuTab));
	if (!skipTransition) co_await mainView->CloudTransitionOut(disposeToken());
}

Task<> GameModeFactory::CreateDungeonGameplay(std::string dungeonId, std::int32_t difficulty, std::int32_t levelIndex,
	std::vector<std::string> party, std::function<void()> onCloudTransitionIn) {
	const InputBlock block("DungeonGameplayTransition");
	co_await WhenAll({mainView->CloudTransitionIn(disposeToken()),
		dungeonService->PrepareDungeon(
			dungeonId, difficulty, levelIndex, party, DungeonEntryMode::GameMode, disposeToken())});
	co_await LeaveGameMode(onCloudTransitionIn);
	GameplaySimulator::SetSpeed(1);
	co_await EnterGameMode(viewControllerFactory.CreateDungeonMode(wallet, popupStack));
	co_await Delay(DungeonSettleTime, disposeToken());
	co_await mainView->CloudTransitionOut(disposeToken());
}

Task<> GameModeFactory::LeaveGameMode(std::function<void()> onCloudTransitionIn) {
	disposeToken().ThrowIfCancelled();
	if (onCloudTransitionIn) onCloudTransitionIn();
	DisposeGameMode();
	// Destroyed views are removed from the scene only one frame later.
	co_await NextFrame(disposeToken());
}

Task<> GameModeFactory::EnterGameMode(std::shared_ptr<IViewController> mode) {
	gameplayViewController = mode;
	co_await mode->Load(mainView->gameModeParent(), disposeToken());
}

void GameModeFactory::DisposeGameMode() {
	tutorialService->ClearTutorialQueue();
	if (const auto mode = std::exchange(gameplayViewController, nullptr)) mode->Dispose();
	gameplayService->DisposeDefaultGameFlowController();
}

void GameModeFactory::Dispose() {
	disposeTokenSource.Cancel();
	if (const auto mode = std::exchange(gameplayViewController, nullptr)) mode->Dispose();
}

} // namespace critters

// The fight against a stage's boss, which drops whatever battle was under way.

#include "engine/tasks/TaskGroups.h"
#include "game/battle/DefaultBattle.h"
#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayService.h"

bool DefaultGameFlowController::TriggerBossFight() {
	if (!flowChangeLocked) {
		StartBossFight();
		return true;
	}
	// With a boss on its way already, there is nothing left to ask for.
	if (fightingBoss) return !willStartBossFight;
	willStartBossFight = fightingBoss = true;
	PrepareBossFight().Forget();
	return false;
}

Task<> DefaultGameFlowController::PrepareBossFight() {
	co_await WaitForLock(disposeToken());
	// Unless a reload, or a second request, came first.
	if (willStartBossFight) StartBossFight();
}

void DefaultGameFlowController::StartBossFight() {
	flowChangeLocked = fightingBoss = true;
	willStartBossFight = false;
	CancelAsyncOperations();
	gameStateController->nextBattle = nullptr;
	gameStateController->ApplyGameState(GameState::Undefined);
	StartBossFightAsync(disposeToken()).Forget();
}

Task<> DefaultGameFlowController::StartBossFightAsync(CancellationToken cancellation) {
	// The boss in the cache is the one just beaten: the way to the next stage was cut short, and is made up for.
	const bool catchesUp = leavingStage;
	if (catchesUp)
		co_await Until(WhenAll({LoadGameStateController(), gameplayService.FetchAreaBattles()}), cancellation);

	const std::shared_ptr<DefaultBattle> battle = gameplayService.StartBossBattle();
	DisposeEnemies();
	AddEnemies(areasManager.GetAreaData(battle->stage).levels.at(battle->stage.level).bossWave, *battle);
	co_await transitionController->PlayBossTransition(enemies().at(0), cancellation);
	cancellation.ThrowIfCancelled();

	gameplayCache.TriggerBattleSetup(BattleType::Boss);
	gameStateController->ShowChest(true);
	RestartGameplay();
	gameStateController->nextBattle = battleSetup;
	flowChangeLocked = false;
	if (catchesUp) co_await transitionController->PlayExitLeftTransition(cancellation);
}

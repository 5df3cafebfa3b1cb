// The part of the campaign flow for the fight against a stage's boss, which interrupts the present battle.

#include "game/battle/DefaultBattle.h"
#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/events/GameRestartEvent.h"
#include "velmora/engine/tasks/TaskGroups.h"

namespace critters {

bool DefaultGameFlowController::TriggerBossFight() {
	if (!flowChangeLocked) {
		StartBossFight();
		return true;
	}
	// The boss fight has already been requested.
	if (fightingBoss) return !willStartBossFight;
	willStartBossFight = fightingBoss = true;
	MustSucceed(PrepareBossFight());
	return false;
}

Task<> DefaultGameFlowController::PrepareBossFight() {
	co_await WaitForLock(disposeToken());
	// A reload of the scene or a second request may have cleared or started it meanwhile.
	if (willStartBossFight) StartBossFight();
}

void DefaultGameFlowController::StartBossFight() {
	flowChangeLocked = fightingBoss = true;
	willStartBossFight = false;
	CancelAsyncOperations();
	gameStateController->nextBattle = nullptr;
	gameStateController->ApplyGameState(GameState::Undefined);
	MustSucceed(StartBossFightAsync(disposeToken()));
}

Task<> DefaultGameFlowController::StartBossFightAsync(CancellationToken cancellation) {
	// If the transition after the last boss was interrupted, the cache still has the defeated boss. Load the next stage
	// first.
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

} // namespace critters

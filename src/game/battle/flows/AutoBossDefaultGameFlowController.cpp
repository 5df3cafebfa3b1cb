#include "game/battle/flows/AutoBossDefaultGameFlowController.h"

#include "game/battle/DefaultBattle.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/events/GameRestartEvent.h"
#include "game/player/IPlayerCacheReader.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double WalkToBossSeconds = 3;

} // namespace

Task<> AutoBossDefaultGameFlowController::Prepare(Ref<GameStateController> scene) {
	rules = {.shortApproach = true,
		.partyChangesInPlace = false,
		.clearsStaleBattles = false,
		.announcesGameMode = false,
		.announcesCompletedAreas = false,
		.hidesChestAfterBoss = false,
		.transitionsFollowSpeed = false,
		.alwaysShowsWallet = true,
		.namesRewardedParty = false};
	return DefaultGameFlowController::Prepare(scene);
}

Task<> AutoBossDefaultGameFlowController::ResetStage() {
	co_await DefaultGameFlowController::ResetStage();
	autoChallengeBoss = !IsLatestStageComplete();
}

void AutoBossDefaultGameFlowController::StartNewGameplayFlow() {
	// Without the lock, the only operation in progress is the walk to the boss.
	if (!flowChangeLocked) battleSetupTokenSource.Cancel();
	autoChallengeBoss = !IsLatestStageComplete();
	DefaultGameFlowController::StartNewGameplayFlow();
}

Task<> AutoBossDefaultGameFlowController::SetupDefaultBattle() {
	co_await WaitForLock(disposeToken());
	if (autoChallengeBoss && playerCache.IsInHighestAchievedStage() && IsLatestStageComplete())
		MustSucceed(WalkToBoss(battleSetupTokenSource.Replace({disposeToken()})));
	else
		co_await HandOverNextBattle();
}

Task<> AutoBossDefaultGameFlowController::WalkToBoss(CancellationToken cancellation) {
	gameStateController->ApplyGameState(GameState::Walking);
	if (gameplayCache.infiniteWalkingEnabled())
		co_await WaitUntil([this] { return !gameplayCache.infiniteWalkingEnabled(); }, cancellation);
	else
		co_await Delay(WalkToBossSeconds, cancellation);
	co_await WaitForLock(cancellation);
	TriggerBossFight();
}

bool AutoBossDefaultGameFlowController::TriggerBossFight() {
	if (flowChangeLocked) return false;
	StartBossFight();
	gameplayCache.LockPartyManagement();
	return true;
}

bool AutoBossDefaultGameFlowController::IsBossBattle() const {
	const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle();
	return battle && battle->stage.bossStage;
}

void AutoBossDefaultGameFlowController::OnVictory() {
	if (IsBossBattle()) autoChallengeBoss = true;
	DefaultGameFlowController::OnVictory();
}

void AutoBossDefaultGameFlowController::OnDefeat() {
	if (IsBossBattle()) autoChallengeBoss = false;
	DefaultGameFlowController::OnDefeat();
}

} // namespace critters

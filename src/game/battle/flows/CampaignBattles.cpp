// The part of the campaign flow that prepares each battle and handles its result.

#include "game/analytics/Analytics.h"
#include "game/battle/DefaultBattle.h"
#include "game/battle/fighters/IEnemyManager.h"
#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/events/GameRestartEvent.h"
#include "game/events/QuestEvents.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/rewards/IRewarder.h"
#include "game/roster/IRosterReader.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

BattleType TypeOf(const DefaultBattle& battle) {
	if (battle.stage.bossStage) return BattleType::Boss;
	return battle.stage.captureStage ? BattleType::Capture : BattleType::Enemy;
}

} // namespace

Task<> DefaultGameFlowController::SetupDefaultBattle() {
	co_await WaitForLock(disposeToken());
	// The boss fight prepares its own setup.
	if (!willStartBossFight && !fightingBoss) co_await HandOverNextBattle();
}

Task<> DefaultGameFlowController::HandOverNextBattle() {
	flowChangeLocked = true;
	co_await PrepareDefaultBattle(battleSetupTokenSource.Replace({disposeToken()}));
	gameStateController->nextBattle = battleSetup;
	gameStateController->ApplyGameState(GameState::Walking);
	flowChangeLocked = false;
}

Task<> DefaultGameFlowController::WaitForBattles(CancellationToken cancellation) {
	cancellation.ThrowIfCancelled();
	const auto isAvailable = [this] { return gameplayCache.availableBattles() > 0; };
	if (!isAvailable()) co_await WaitUntil(isAvailable, std::move(cancellation));
}

Task<> DefaultGameFlowController::PrepareDefaultBattle(CancellationToken cancellation) {
	DisposeEnemies();
	co_await WaitForBattles(std::move(cancellation));
	const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle();
	if (battle->stage.captureStage)
		PrepareCapture(*battle);
	else
		PrepareWave(*battle);
}

void DefaultGameFlowController::PrepareCapture(const DefaultBattle& battle) {
	const LevelData& level = areasManager.GetAreaData(battle.stage).levels.at(battle.stage.level);
	const EnemyAreaData& model = level.waves.at(0).enemyCountDatas.at(0).enemyAreaData;
	EnemyAreaData wild;
	wild.stageType = EnemyAreaData::StageType::Capturable;
	wild.level = model.level;
	wild.rank = model.rank;
	const auto critter = enemyManager.CreateEnemyCharacterData(wild, battle.stage, battle.capturableCharacter);
	if (battle.captureHealth < 1)
		critter->OverrideHp(static_cast<std::int32_t>(critter->maxHp().value() * battle.captureHealth));
	battleSetup->enemies.push_back(critter);
	captureBattleId = battle.battleId;
	gameStateController->EnterCaptureMode();
	gameplayCache.TriggerBattleSetup(BattleType::Capture);
	gameplayCache.LockPartyManagement();
}

void DefaultGameFlowController::PrepareWave(const DefaultBattle& battle) {
	const WaveData* wave = areasManager.GetWave(battle.stage, battle.waveIndex);
	if (!wave) return;
	AddEnemies(*wave, battle);
	gameplayCache.TriggerBattleSetup(BattleType::Enemy);
	gameplayCache.UnlockPartyManagement();
}

// The number of enemies in a boss wave is not limited.
void DefaultGameFlowController::AddEnemies(const WaveData& wave, const DefaultBattle& battle) {
	const auto overflows = [&] {
		if (battle.stage.bossStage || std::ssize(enemies()) < CharacterPack::SpotCount) return false;
		AppLogger::Exception(OverflowException(Format("More than 5 enemies in battle! This is not supported. {0} {1}",
			areasManager.GetAreaData(battle.stage).areaName, battle.waveIndex)));
		return true;
	};
	for (const EnemyCountData& entry : wave.enemyCountDatas) {
		if (overflows()) return;
		for (std::int32_t made = 0; made < entry.enemyCount && !overflows(); ++made)
			battleSetup->enemies.push_back(enemyManager.CreateEnemyCharacterData(entry.enemyAreaData, battle.stage));
	}
}

void DefaultGameFlowController::DisposeEnemies() { battleSetup->DisposeEnemies(); }

void DefaultGameFlowController::OnBattleStart() {
	const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle();
	if (!battle) return;
	if (battle->stage.captureStage) {
		Device::Current().Vibrate();
		TriggerCaptureTimeout(true);
	}
	gameplayCache.TriggerBattleStart(TypeOf(*battle));
	analytics.SendMatchStart(*battle);
}

void DefaultGameFlowController::OnVictory() {
	fightingBoss = false;
	const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle();
	if (!battle) return;
	analytics.SendMatchEnd(true, *battle);
	if (battle->stage.captureStage) return OpenCaptureWindow();
	advanceCampaignProgression = gameplayService.WinBattle();
	if (battle->stage.bossStage)
		WinBoss(*battle);
	else
		WinWave(*battle);
}

void DefaultGameFlowController::WinWave(const DefaultBattle& battle) {
	const RewardSource source = playerCache.IsInHighestAchievedStage() ? RewardSource::BattleWaveReward
																	   : RewardSource::BattleFarmReward;
	rewarder->PresentAndApply(battle.rewards, source, PresentationOf(battle));
	AdvanceCampaignProgression();
	gameplayCache.TriggerVictory(BattleType::Enemy);
	MustSucceed(SetupDefaultBattle());
}

void DefaultGameFlowController::WinBoss(const DefaultBattle& battle) {
	rewarder->PresentAndApply(battle.rewards, RewardSource::BattleBossReward, PresentationOf(battle));
	gameStateController->OpenChest(true);
	gameStateController->ReviveTeam();
	leavingStage = true;
	const CancellationToken cinematic = cinematicTokenSource.Replace({disposeToken()});
	gameplayCache.TriggerVictory(BattleType::Boss);
	if (battle.stage.LeadsToNextArea())
		MustSucceed(PlayPortalTransition(cinematic));
	else
		MustSucceed(PlayBossBattleVictoryTransition(cinematic));
	if (battle.stage.level == AreaIndex::LastLevel && rules.announcesCompletedAreas)
		QuestEvents::TriggerAreaCompleted(battle.stage);
}

RewardPresentation DefaultGameFlowController::PresentationOf(const DefaultBattle& battle) const {
	RewardPresentation presentation{.origin = gameStateController->rewardPosition(),
		.originIsWorld = true,
		.unifyAmounts = true,
		.forceShowWallet = battle.stage.bossStage || rules.alwaysShowsWallet};
	const IRosterReader::PartyIds party = rosterCache.partyMembers();
	if (rules.namesRewardedParty) presentation.party.emplace(party.begin(), party.end());
	presentation.analyticsParams.emplace().Set(
		"level", Format("{0}-{1}", battle.stage.ToAnalyticsString(), battle.waveIndex + 1));
	return presentation;
}

void DefaultGameFlowController::AdvanceCampaignProgression() {
	if (const auto advance = std::exchange(advanceCampaignProgression, nullptr)) advance();
}

void DefaultGameFlowController::OnDefeat() {
	fightingBoss = false;
	flowChangeLocked = true;
	captureTimeoutTokenSource.Cancel();
	if (const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle()) {
		analytics.SendMatchEnd(false, *battle);
		gameplayService.LoseBattle();
		gameplayCache.TriggerDefeat(TypeOf(*battle));
	}
	MustSucceed(LoseSequence());
}

Task<> DefaultGameFlowController::LoseSequence() {
	const CancellationToken token = disposeToken();
	co_await transitionController->PlayEnterLeftTransition(token);
	token.ThrowIfCancelled();
	gameStateController->HideChest();
	co_await WaitForBattles(token);
	RestartGameplay();
	// It first waits for the lock, which this sequence still holds.
	MustSucceed(SetupDefaultBattle());
	co_await transitionController->PlayExitRightTransition(token);
	flowChangeLocked = false;
}

} // namespace critters

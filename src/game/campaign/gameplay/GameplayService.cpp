#include "game/campaign/gameplay/GameplayService.h"

#include "game/account/ServerCohortHelpers.h"
#include "game/analytics/Analytics.h"
#include "game/battle/DefaultBattle.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/IGameplayClient.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterStat.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/dex/DexService.h"
#include "game/events/QuestEvents.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IBrokerWriter.h"
#include "game/requests/RequestException.h"
#include "game/roster/IRosterWriter.h"
#include "game/rules/RewardSource.h"
#include "game/tutorials/ITutorialWriter.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/Exception.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

// The next batch is requested when so few battles are left.
constexpr std::int32_t RefillThreshold = 1;
// The time in which the scene fades out before the stage changes.
constexpr double StageChangeSeconds = 0.5;

} // namespace

Task<> GameplayService::Initialize() {
	gameplayCache.SetAutoCapture(LocalPersistenceDevice::GetBool(AutoCapturePreference, false));
	if (IsBlank(playerCache.serverId())) {
		playerCache.SetServerId(ServerCohortHelpers::PickServerId(playerCache.highestAchievedStage()));
	}
	co_await FetchAreaBattles();
}

void GameplayService::SetAutoCapture(bool state) {
	gameplayCache.SetAutoCapture(state);
	LocalPersistenceDevice::SetBool(AutoCapturePreference, state);
}

void GameplayService::AssignDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) {
	gameplayCache.SetDefaultGameFlowController(std::move(controller));
}

void GameplayService::DisposeDefaultGameFlowController() {
	const auto controller = gameplayCache.defaultGameFlowController();
	if (!controller) return;
	controller->Dispose();
	gameplayCache.SetDefaultGameFlowController(nullptr);
}

void GameplayService::ClearCachedBattles() { gameplayCache.ClearBattles(); }

std::shared_ptr<DefaultBattle> GameplayService::StartBossBattle() { return gameplayCache.StartBossBattle(); }

Task<> GameplayService::FetchAreaBattles() {
	co_await WaitUntil([this] { return isIdle(); }, disposeToken());
	isFetching = true;
	const ScopeExit endFetch([this] { isFetching = false; });
	gameplayCache.ClearBattles();
	const AreaBattlesResponse answer = co_await gameplayClient.FetchAreaBattles(disposeToken());
	if (Accept(answer)) gameplayCache.SetCache(answer.battlesBatch, answer.bossBattle);
}

void GameplayService::RefillBattles() {
	if (gameplayCache.availableBattles() <= RefillThreshold) FetchExtraBattles().Forget();
}

Task<> GameplayService::FetchExtraBattles() {
	co_await WaitUntil([this] { return pendingProgressResponses == 0; }, disposeToken());
	if (isFetching) co_return;
	isFetching = true;
	const ScopeExit endFetch([this] { isFetching = false; });
	const auto answer = co_await gameplayClient.FetchBattleBatch(disposeToken());
	if (Accept(answer)) gameplayCache.AddBattles(answer.value);
}

GameplayService::CacheUpdate GameplayService::WinBattle() {
	const auto battle = gameplayCache.DequeueBattle();
	HealCharactersOffBattle(battle->stage.bossStage);
	exceptionDataBuffer.Set("battleId", battle->battleId);
	exceptionDataBuffer.Set("stage", battle->stage.ToText());
	exceptionDataBuffer.Set("wave", ToText(battle->waveIndex));
	exceptionDataBuffer.Set("progressInLatestStage", ToText(playerCache.progressInLatestStage()));
	exceptionDataBuffer.Set("highestAchievedStage", playerCache.highestAchievedStage().ToText());

	ReportVictory(battle).Forget();
	if (!battle->stage.bossStage) RefillBattles();
	ShowVictory(); // the former one
	unshownVictory = battle;
	return [weak = WeakFrom(this)] {
		if (const auto service = weak.lock()) service->ShowVictory();
	};
}

void GameplayService::ShowVictory() {
	if (const auto battle = std::exchange(unshownVictory, nullptr)) IncreasePlayerProgress(*battle);
}

Task<> GameplayService::ReportVictory(std::shared_ptr<DefaultBattle> battle) {
	++pendingProgressResponses;
	const BattleResponse answer = co_await gameplayClient.WinBattle(battle->battleId, disposeToken());
	--pendingProgressResponses;
	if (!Accept(answer, "WinBattle")) co_return;
	SendBattleEnd(*battle);
	if (!battle->stage.captureStage) QuestEvents::TriggerBattleWon();
}

void GameplayService::LoseBattle() {
	HealCharactersOffBattle(true);
	const auto battle = gameplayCache.DequeueBattle();
	DecreasePlayerProgress(*battle);
	const StageProgress expected = shownProgress();
	if (expected.isFarming()) {
		// The chest requires an unbroken series of victories, so the remaining battles are replaced.
		gameplayClient.SkipBattles(gameplayCache.GetBattleIds(), disposeToken()).Forget();
		gameplayCache.ClearBattles();
	}
	ReportDefeat(battle, expected).Forget();
	RefillBattles();
}

Task<> GameplayService::ReportDefeat(std::shared_ptr<DefaultBattle> battle, StageProgress expected) {
	++pendingProgressResponses;
	const BattleResponse answer = co_await gameplayClient.LoseBattle(battle->battleId, disposeToken());
	--pendingProgressResponses;
	if (!Accept(answer, "LoseBattle")) co_return;

	// This mismatch does not justify a restart; the progress of the save is used.
	if (answer.highestAchievedStage != expected.highestAchievedStage ||
		answer.progressInLatestArea != expected.progress) {
		AppLogger::Error(Format("BattleId: {0}. Progress mismatch on defeat. Expected Highest Stage: {1}, Actual: {2}. "
								"Expected Progress: {3}, Actual: {4}",
			battle->battleId, expected.highestAchievedStage, answer.highestAchievedStage, expected.progress,
			answer.progressInLatestArea));
		AppLogger::Exception(Exception("Progress mismatch on defeat"));
		playerCache.SetProgressInLatestStage(answer.progressInLatestArea);
	}
	SendBattleEnd(*battle);
}

void GameplayService::SendBattleEnd(const DefaultBattle& battle) {
	const std::string level = Format("{0}-{1}", battle.stage.ToAnalyticsString(), battle.waveIndex + 1);
	analytics.SendEvent("battle_end", false, {{"level", level}});
}

StageProgress GameplayService::shownProgress() const {
	return {playerCache.highestAchievedStage(), playerCache.currentStage(), playerCache.progressInLatestStage()};
}

void GameplayService::IncreasePlayerProgress(const DefaultBattle& battle) {
	const StageProgress before = shownProgress();
	if (!before.CountsVictory(battle.stage)) return;
	const StageProgress after = before.AfterVictory(battle.stage, battle.waveIndex, areasManager);
	playerCache.SetProgressInLatestStage(after.progress);
	if (!battle.stage.bossStage && battle.stage == before.highestAchievedStage) return;

	if (after.highestAchievedStage != before.highestAchievedStage) {
		playerCache.SetHighestAchievedStage(after.highestAchievedStage);
	}
	playerCache.SetCurrentStage(after.currentStage);
}

void GameplayService::DecreasePlayerProgress(const DefaultBattle& battle) {
	const StageProgress before = shownProgress();
	if (!before.CountsDefeat(battle.stage)) {
		return AppLogger::BreadCrumb(StageProgress::DescribeHarmlessDefeat(battle.battleId, battle.stage));
	}
	const std::int32_t progress = before.ProgressAfterDefeat(battle.stage, economy);
	if (!battle.stage.bossStage) {
		AppLogger::BreadCrumb(Format("BattleId: {0}. Progress to decrease: {1}. Stage: {2} | ", battle.battleId,
			economy.ProgressPerWaveDefeat(), battle.stage));
	} else if (progress != before.progress) {
		AppLogger::BreadCrumb(
			Format("BattleId: {0}. Progress supposed to be 100 on boss stage. Setting to 100. Stage: {1}",
				battle.battleId, battle.stage));
	}
	playerCache.SetProgressInLatestStage(progress);
}

GameplayService::CacheUpdate GameplayService::CaptureCritter() {
	HealCharactersOffBattle(false);
	const auto battle = gameplayCache.DequeueBattle();
	const auto critter = battle->capturableCharacter;
	if (!critter) {
		Refuse("There is no critter to capture in battle " + battle->battleId, AnswerCode::NotFound);
		return {};
	}
	const IBrokerWriter::Parameters parameters{{"critterId", critter->informationId()}};
	if (!broker.TryConsume(ItemType::TamingCharm, 1, ConsumeSource::CharacterCapture, &parameters)) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		return {};
	}
	ReportCapture(battle->battleId, critter->uniqueId()).Forget();

	const bool isNewDexEntry = dexService.AddCritter(*critter);
	return [weak = WeakFrom(this), critter, isNewDexEntry] {
		const auto service = weak.lock();
		if (!service) return;
		service->tutorialCache.SetFirstCritterCaptured();
		service->broker.TryAddCharacter(*critter, isNewDexEntry, RewardSource::CharacterCapture);
	};
}

Task<> GameplayService::ReportCapture(std::string battleId, std::string critterUniqueId) {
	const auto answer = co_await gameplayClient.CaptureCritter(battleId, disposeToken());
	if (answer.error() || answer.value != critterUniqueId) RestartGame(RequestException(answer.code, "CaptureCritter"));
	QuestEvents::TriggerCritterCaptured();
}

Task<> GameplayService::ResetProgress(CancellationToken cancellation) {
	gameplayCache.ClearBattles();
	const CancellationSource linked{disposeToken(), cancellation};
	co_await WaitUntil([this] { return isIdle(); }, linked.token());
	const ResetProgressResponse answer = co_await gameplayClient.ResetProgress(linked.token());
	if (!Accept(answer)) co_return;

	const StageProgress shown = shownProgress();
	if (answer.highestAchievedStage != shown.highestAchievedStage ||
		(shown.IsLostByReset() && answer.progressInLatestArea != 0)) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		co_return;
	}
	if (shown.IsLostByReset()) playerCache.SetProgressInLatestStage(0);
	gameplayCache.SetCache(answer.battlesBatch, answer.bossBattle);
}

Task<> GameplayService::SelectStage(AreaIndex stage, CancellationToken cancellation) {
	if (!Accept(co_await gameplayClient.SetSelectedStage(stage, disposeToken()))) co_return;
	ShowVictory(); // in the order of the save, whose last word is the selected stage
	playerCache.SetSelectedStage(stage);

	const CancellationSource linked{disposeToken(), cancellation};
	try {
		co_await Delay(StageChangeSeconds, linked.token());
	} catch (const Cancelled&) {
		// The save has changed already, so the cache must be updated even if the caller no longer waits.
		if (cancellation.isCancelled() && !disposeToken().isCancelled()) EnterStage(stage);
		throw;
	}
	EnterStage(stage);
}

void GameplayService::EnterStage(const AreaIndex& stage) {
	if (shownProgress().IsLostBySelecting(stage)) playerCache.SetProgressInLatestStage(0);
	playerCache.SetCurrentStage(stage);
}

void GameplayService::HealCharactersOffBattle(bool fullHeal) {
	auto& resting = rosterCache.healingCharacters();
	for (const auto& critter : std::vector(resting.begin(), resting.end())) {
		const auto fullHp = static_cast<float>(critter->GetCharacterOriginalStat(CharacterStat::HP));
		const float hp = critter->currentHp().value() + economy.OffBattleHpHealPercentage() * fullHp;
		const bool isHealed = fullHeal || hp >= fullHp;
		if (isHealed) resting.Remove(critter);
		critter->currentHp().Set(isHealed ? fullHp : hp);
	}
	rosterCache.NotifyCharactersHealed();
}

} // namespace critters

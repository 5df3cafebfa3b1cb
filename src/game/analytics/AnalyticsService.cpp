/*
 * Sends progress events as the highest stage, the last tutorial and defeats are reported by the
 * game's caches. Initialize makes the subscriptions, and flags stored on the device keep the two
 * beginner events from being sent again.
 */
#include "game/analytics/AnalyticsService.h"

#include "game/analytics/Analytics.h"
#include "game/analytics/AnalyticsPersistentData.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/tutorials/ITutorialReader.h"

namespace critters {

namespace {

// Events for beginners are no longer sent from this stage on.
constexpr AreaIndex EarlyGameLimit{0, 2, 0};
constexpr const char* LastLesson = "Boss5DefeatAndBreed";

} // namespace

void AnalyticsService::Initialize() {
	disposables.Add(
		playerCache.highestAchievedStageBinder().BindAndInvoke(this, &AnalyticsService::OnHighestAchievedStageChanged));
	HandleEarlyRetentionEvents();
}

void AnalyticsService::OnHighestAchievedStageChanged(const AreaIndex& stage) {
	analytics.SendEvent("AchievedStage_" + stage.ToText(), true);
}

void AnalyticsService::HandleEarlyRetentionEvents() {
	if (playerCache.highestAchievedStage() >= EarlyGameLimit) return;
	if (!tutorialCache.IsTutorialDone(LastLesson)) {
		// The defeats are observed only once the lesson is done. The first-session event is not
		// sent in this case, but left to a later Initialize that finds the lesson completed.
		disposables.Add(
			tutorialCache.GetTutorialCompleteBinder(LastLesson).Bind(this, &AnalyticsService::ObserveDefeats));
		return;
	}
	if (!AnalyticsPersistentData::firstSessionAfterFtue()) {
		// The flag is stored before sending, so a failed send is not repeated.
		AnalyticsPersistentData::SetFirstSessionAfterFtue(true);
		analytics.SendEvent("FirstSessionAfterFtue", true);
	}
	if (!AnalyticsPersistentData::defeatedAfterFtue()) ObserveDefeats();
}

void AnalyticsService::ObserveDefeats() {
	disposables.Add(gameplayCache.onDefeatBinder().Bind(this, &AnalyticsService::OnDefeat));
}

void AnalyticsService::OnDefeat(const BattleType& battleType) {
	// The subscription outlives the first defeat, so the flag must be tested each time.
	if (battleType == BattleType::None || AnalyticsPersistentData::defeatedAfterFtue()) return;
	AnalyticsPersistentData::SetDefeatedAfterFtue(true);
	analytics.SendEvent("DefeatedAfterFtue", true);
}

} // namespace critters

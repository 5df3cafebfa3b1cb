/*
 * Runs the daily quests from fetching the list to paying the rewards. UpdateQuests settles what is
 * left of an expired list, fetches the current one, copies the stored quests into the cache and
 * binds an event to each open quest that can be counted. Such an event raises the score in the
 * shared progress record, which is then written through the client. WaitForNextRefresh repeats the
 * update whenever the list expires. Collecting a reward changes the cache and returns at once,
 * while the client's request is still running.
 */
#include "game/quests/DailyQuestsService.h"

#include "game/data/IRemoteConfig.h"
#include "game/events/QuestEvents.h"
#include "game/logging/AppLogger.h"
#include "game/quests/IDailyQuestClient.h"
#include "game/quests/IQuestsReader.h"
#include "game/quests/IQuestsWriter.h"
#include "game/quests/QuestRewards.h"
#include "game/quests/QuestsRepository.h"
#include "game/requests/BaseResponse.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/rules/AppDateTime.h"
#include "game/save/storages/QuestsStorage.h"
#include "velmora/base/Owned.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Task.h"

#include <algorithm>

namespace critters {

namespace {

// Added to the waiting time, so that the quests have surely expired when the backend is asked.
constexpr double RefreshMarginSeconds = 1;
// The waiting time after a refresh that brought no new quests.
constexpr double RetrySeconds = 60;
constexpr double DebugRefreshSeconds = 10;

// Null for the types that no event counts. Without a default, so that the compiler names a type that is missing here.
template<class Handler>
Token BindToChannel(QuestType type, Owned* owner, const Handler& handler) {
	switch (type) {
	case QuestType::CaptureWildCritters: return QuestEvents::onCritterCaptured.Bind(owner, handler);
	case QuestType::BreedCritters: return QuestEvents::onCritterBreed.Bind(owner, handler);
	case QuestType::AcquireEquipments: return QuestEvents::onEquipmentAcquired.Bind(owner, handler);
	case QuestType::UpgradeEquipments: return QuestEvents::onEquipmentUpgradeAttempt.Bind(owner, handler);
	case QuestType::PurchaseItems: return QuestEvents::onShopItemPurchased.Bind(owner, handler);
	case QuestType::BeatEnemies: return QuestEvents::onEnemyDefeated.Bind(owner, handler);
	case QuestType::WinBattles: return QuestEvents::onBattleWon.Bind(owner, handler);
	case QuestType::PlayTime: return QuestEvents::onSecondPlayed.Bind(owner, handler);
	case QuestType::Login: // scored at the start
	case QuestType::Undefined: break;
	}
	return nullptr;
}

// The default argument is evaluated at the call, so the log names the method that made the request
// instead of this helper.
bool Succeeded(const BaseResponse<>& answer, const char* failure, const char* caller = __builtin_FUNCTION()) {
	if (answer.error()) AppLogger::Error(Format(failure, answer.code), caller);
	return answer.success();
}

} // namespace

DailyQuestsService::DailyQuestsService(ServiceContext& context, IDailyQuestClient& client,
	const QuestsRepository& questsRepository, IQuestsWriter& questsCache, IRewarderService& rewarder)
	: BaseService("DailyQuestsService", context),
	  client(client),
	  questsRepository(questsRepository),
	  questsCache(questsCache),
	  rewarder(rewarder) {
	disposables.AddPart(questUpdated);
	disposables.AddPart(claimableQuestChanged);
	disposables.AddPart(questsRefreshed);
	disposables.AddPart(leftRewardsApplied);
}

void DailyQuestsService::Initialize() {
	// A second call would fetch the list again and restart the timer.
	if (std::exchange(initialized, true)) return;
	UpdateQuests(disposeToken()).Forget();
	WaitForNextRefresh().Forget();
}

void DailyQuestsService::Dispose() {
	UnbindEvents();
	BaseService::Dispose();
}

bool DailyQuestsService::hasClaimableQuests() const { return questsCache.GetHasClaimableQuests(); }

DateTime DailyQuestsService::nextRefreshTime() const { return questsCache.GetNextRefreshTime(); }

bool DailyQuestsService::finalQuestRewardCollected() const { return questsCache.GetFinalQuestRewardCollected(); }

const QuestData& DailyQuestsService::DataOf(const QuestProgress& progress) const {
	return *questsRepository.questMap.At(progress.questId);
}

// Reaching the target is enough, such as 3 of 3. A quest that the repository does not know counts
// as incomplete, whereas DataOf relies on finding it.
bool DailyQuestsService::IsComplete(const QuestProgress& progress) const {
	const auto* quest = questsRepository.questMap.Find(progress.questId);
	return quest && progress.score >= (*quest)->targetScore;
}

// The quest has to be in the current list.
bool DailyQuestsService::IsQuestClaimable(QuestId questId) const {
	const QuestProgress& progress = *questsCache.GetDailyQuestsProgress().At(questId.ToText());
	return IsComplete(progress) && !progress.isCollected;
}

DailyQuestsService::Quests DailyQuestsService::GetOnGoingQuests() const {
	Quests quests;
	for (const auto& [key, progress] : questsCache.GetDailyQuestsProgress()) {
		// A copy, because the reward depends on the feature flags and must not be written into the
		// repository's quest. The progress, in contrast, stays shared with the cache.
		QuestData quest = DataOf(*progress);
		quest.rewardPack = RewardOf(quest, remoteConfig.featureFlags());
		quests.emplace_back(std::move(quest), progress);
	}
	return quests;
}

// Compares with the flag in the cache, so listeners hear from here only when the answer changes,
// not after each scored event.
void DailyQuestsService::EvaluateClaimableQuests() {
	const bool isClaimable = std::ranges::any_of(questsCache.GetDailyQuestsProgress(),
		[this](const auto& entry) { return IsComplete(*entry.value) && !entry.value->isCollected; });
	if (isClaimable == hasClaimableQuests()) return;
	questsCache.SetHasClaimableQuests(isClaimable);
	claimableQuestChanged.Set(isClaimable);
}

// Rebuilds all bindings, since the old handlers hold the progress records of the former list.
// Complete quests get none, which keeps their score from rising past the target, and neither do
// types without an event, such as Login.
void DailyQuestsService::SetupQuestTriggers() {
	UnbindEvents();
	for (const auto& [key, progress] : questsCache.GetDailyQuestsProgress()) {
		if (IsComplete(*progress)) continue;
		const auto score = [this, progress] { AddQuestScore(progress, {}).Forget(); };
		if (Token binding = BindToChannel(progress->questId.questType, this, score))
			eventBindings.Set(progress->questId, std::move(binding));
	}
}

void DailyQuestsService::UnbindEvents() {
	for (const auto& [questId, binding] : eventBindings) binding->Dispose();
	eventBindings.Clear();
}

Task<> DailyQuestsService::ScoreLogin(CancellationToken cancellation) {
	// A copy of the map, because AddQuestScore suspends and updates the cache while this loop is
	// running.
	const IQuestsReader::ProgressMap quests = questsCache.GetDailyQuestsProgress();
	for (const auto& [key, progress] : quests) {
		// A score above 0 means that the login was counted already, so another start with the same
		// list adds nothing.
		if (progress->questId.questType == QuestType::Login && progress->score == 0)
			co_await AddQuestScore(progress, cancellation);
	}
}

// Takes the record by value, so that it outlives the suspensions and the removal of the handler
// that passed it. The score rises before anything is awaited: two events in quick succession turn
// 2 into 3 and then 4, even if the first is still being stored.
Task<> DailyQuestsService::AddQuestScore(std::shared_ptr<QuestProgress> questProgress, CancellationToken cancellation) {
	++questProgress->score;
	const Token binding = eventBindings.ValueOr(questProgress->questId, nullptr);
	// With a target of 5, the step from 4 to 5 ends the counting. Login quests have no binding, so
	// their completion is announced by EvaluateClaimableQuests instead.
	if (binding && IsComplete(*questProgress)) {
		binding->Dispose();
		eventBindings.Remove(questProgress->questId);
		claimableQuestChanged.Set(true);
	}
	// After a failure the score stays raised in memory but is not announced. The next event stores
	// the total, including this step.
	if (!co_await StoreScore(questProgress, cancellation)) co_return;
	questUpdated.Set(questProgress);
	QuestEvents::TriggerQuestRefreshed();
}

// Reads the saved progress, changes one record and writes the whole map back. A quest that is not
// in the save leaves nothing to write and still counts as a success.
Task<bool> DailyQuestsService::StoreScore(
	std::shared_ptr<QuestProgress> questProgress, CancellationToken cancellation) {
	auto saved = co_await client.GetDailyQuestsProgress(cancellation);
	if (!Succeeded(saved, "Failed to get daily quests progress: {0}")) co_return false;
	const auto record = saved.value.ValueOr(questProgress->questId.ToText(), nullptr);
	if (!record) co_return true;

	// The total is assigned rather than incremented, which makes up for earlier writes that
	// failed.
	record->score = questProgress->score;
	const auto answer = co_await client.SetDailyQuestsProgress(std::move(saved.value), cancellation);
	if (!Succeeded(answer, "Failed to set daily quests progress: {0}")) co_return false;
	// The record is still valid although the map was moved away, since it is held by a pointer of
	// its own.
	questsCache.UpdateQuestProgress(*record);
	EvaluateClaimableQuests();
	co_return true;
}

// Each call replaces the token of the previous wait, so that a single timer is left running.
Task<> DailyQuestsService::WaitForNextRefresh(double secondsIfExpired) {
	const CancellationToken cancellation = refreshTokenSource.Replace({disposeToken()});
	const auto expiry = co_await client.GetNextRefreshTime(cancellation);
	if (!Succeeded(expiry, "Failed to get next refresh time: {0}")) co_return;
	const DateTime due = expiry.value.AddSeconds(RefreshMarginSeconds);
	const DateTime now = AppDateTime::UtcNow();
	// If the list expires at 12:00:00, the wait ends at 12:00:01. If it is 12:05:00 and the expiry
	// is still the old one, a retry of 60 seconds ends the wait at 12:06:00.
	co_await AppDateTime::Until(due > now ? due : now.AddSeconds(secondsIfExpired), cancellation);

	// Uses the service's token instead of that of the wait, so that a newly started wait does not
	// cut an update off halfway.
	co_await UpdateQuests(disposeToken());
	// The longer delay keeps the backend from being asked in quick succession while it has no new
	// list.
	WaitForNextRefresh(RetrySeconds).Forget();
	questsCache.NotifyQuestsRefreshed();
	questsRefreshed.Trigger();
}

Task<> DailyQuestsService::UpdateQuests(CancellationToken cancellation) {
	const auto isNewListDue = co_await client.IsNewListDue(cancellation);
	// Has to come before the fetch, which replaces the quests whose rewards are still open.
	if (isNewListDue.success() && isNewListDue.value) co_await ApplyLeftRewards(cancellation);
	// The answer is not checked, because the stored quests are loaded into the cache either way.
	co_await client.FetchDailyQuests(cancellation);
	const auto storage = co_await client.GetQuestsStorage(cancellation);
	if (!Succeeded(storage, "Failed to get quests storage: {0}")) co_return;
	questsCache.SetCache(*storage.value);
	SetupQuestTriggers();
	EvaluateClaimableQuests();
	// Comes last, since it scores the quests of the list that has just been cached.
	co_await ScoreLogin(cancellation);
}

// The backend pays first. What it cannot pay is left out, since restarting the game would not bring the new list.
Task<> DailyQuestsService::ApplyLeftRewards(CancellationToken cancellation) {
	const IQuestsReader::ProgressMap quests = questsCache.GetDailyQuestsProgress();
	std::vector<IDailyQuestClient::RewardResponse> answers;
	for (const auto& [key, progress] : quests) {
		if (!IsComplete(*progress) || progress->isCollected) continue;
		answers.push_back(co_await client.CollectDailyQuestReward(key, cancellation));
		// Marked whatever the answer was, so that a reward that could not be paid does not hold
		// back the final one below.
		progress->isCollected = true;
	}
	const bool areAllCollected = std::ranges::all_of(
		quests, [](const auto& entry) { return entry.value->isCollected; });
	// The check for an empty list is needed because all_of is true for one, which would claim the
	// final reward without any quests.
	if (!quests.empty() && areAllCollected && !finalQuestRewardCollected())
		answers.push_back(co_await client.CollectFinalQuestReward(cancellation));

	std::vector<std::shared_ptr<RewardPack>> packs;
	for (const auto& answer : answers) {
		if (Succeeded(answer, "Failed to pay the reward of an expired quest: {0}")) packs.push_back(answer.value);
	}
	if (packs.empty()) co_return;
	// Combined so that the player gets everything in one go and listeners are told once.
	const auto rewards = RewardPack::Combine(packs);
	rewarder.ApplyRewardPack(rewards.get(), RewardSource::DailyQuest);
	leftRewardsApplied.Set(rewards);
}

// Returns the expected reward without waiting for the backend. Null if the quest is not in the
// list or was collected before, so a repeated tap yields nothing.
std::shared_ptr<RewardPack> DailyQuestsService::TryCollectQuest(QuestId questId) {
	const std::string key = questId.ToText();
	const auto progress = questsCache.GetDailyQuestsProgress().ValueOr(key, nullptr);
	if (!progress || progress->isCollected) return nullptr;

	const auto expected = RewardOf(DataOf(*progress), remoteConfig.featureFlags());
	progress->isCollected = true;
	// Set before the triggers are rebuilt, which then skip this quest as complete.
	progress->score = DataOf(*progress).targetScore;
	SetupQuestTriggers();
	questsCache.UpdateQuestProgress(*progress);
	Expect(client.CollectDailyQuestReward(key, disposeToken()), expected);
	EvaluateClaimableQuests();
	QuestEvents::TriggerQuestRefreshed();
	return expected;
}

std::shared_ptr<RewardPack> DailyQuestsService::TryCollectFinalQuest() {
	if (finalQuestRewardCollected()) return nullptr;
	const auto expected = FinalRewardOf(questsRepository.dailyQuestsConfig);
	// Set before the request starts, so that another call in the meantime returns null.
	questsCache.SetFinalQuestRewardCollected(true);
	Expect(client.CollectFinalQuestReward(disposeToken()), expected);
	EvaluateClaimableQuests();
	QuestEvents::TriggerQuestRefreshed();
	return expected;
}

Task<> DailyQuestsService::SetToRefreshInTen(CancellationToken cancellation) {
	const DateTime expiry = AppDateTime::UtcNow().AddSeconds(DebugRefreshSeconds);
	if (!Succeeded(co_await client.SetNextRefreshTime(expiry, cancellation), "Failed to set next refresh time: {0}"))
		co_return;
	questsCache.SetNextRefreshTime(expiry);
	questsRefreshed.Trigger();
	// The running timer still waits for the old expiry and has to be replaced. Called at 12:00:00,
	// this leads to a refresh at 12:00:11, margin included.
	WaitForNextRefresh().Forget();
}

Task<> DailyQuestsService::CompleteNextQuest(CancellationToken cancellation) {
	for (const auto& [key, progress] : questsCache.GetDailyQuestsProgress()) {
		if (IsComplete(*progress)) continue;
		// Leaves one point to AddQuestScore, so that the quest completes the way it does in play:
		// a target of 5 is set to 4 and then raised to 5.
		progress->score = DataOf(*progress).targetScore - 1;
		// Returning at the first open quest also ends the loop before the cache can change under
		// it.
		return AddQuestScore(progress, cancellation);
	}
	return Finished();
}

} // namespace critters

/*
 * Draws the day's quests, keeps their state in one loaded storage object and pays their rewards.
 * Initialize must finish before the other methods run, because they dereference that object
 * unchecked. Reading methods answer with its values; changing methods edit it inside Answer and
 * end in Commit, which saves it. A new list comes from FetchDailyQuests, which asks IsNewListDue
 * and then lets DraftDailyQuests fill and store it.
 */
#include "game/quests/OfflineDailyQuestClient.h"

#include "game/data/IRemoteConfig.h"
#include "game/logging/AppLogger.h"
#include "game/quests/QuestData.h"
#include "game/quests/QuestRewards.h"
#include "game/quests/QuestsRepository.h"
#include "game/requests/Answer.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardApplier.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "velmora/base/Exception.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <algorithm>

namespace critters {

namespace {

// Quests that expire later than this were drawn while the clock was wrong, and would never be replaced.
constexpr double MaxListDays = 2;

template<class T>
Task<BaseResponse<T>> AnswerWith(const T& value) {
	return Answer<BaseResponse<T>>([&](auto& answer) { answer.Succeed(value); });
}

} // namespace

// An expired list stays until the service has collected its rewards.
Task<> OfflineDailyQuestClient::Initialize(CancellationToken cancellation) {
	// The save can be loaded only once the data service is ready.
	co_await dataService.UntilReady(cancellation);
	questsStorage = dataService.Load<QuestsStorage>();
	// An entry without progress makes the whole list unreadable. The check is true for an empty
	// list, so emptiness is tested separately below.
	const bool isReadable = std::ranges::all_of(
		questsStorage->dailyQuestsProgress, [](const auto& entry) { return entry.value != nullptr; });
	if (questsStorage->dailyQuestsProgress.empty() || !isReadable) co_await FetchDailyQuests(cancellation);
}

Task<BaseResponse<bool>> OfflineDailyQuestClient::IsNewListDue(CancellationToken) { return AnswerWith(IsNewListDue()); }

Task<> OfflineDailyQuestClient::FetchDailyQuests(CancellationToken) {
	if (!IsNewListDue()) co_return;
	// A failed draft is only logged, so the caller carries on with the list that the storage still
	// holds.
	const BaseResponse<> answer = co_await DraftDailyQuests(questsRepository.dailyQuestsConfig);
	if (answer.error())
		AppLogger::Error(Format("Failed to draft daily quests during initialization: {0}", answer.code));
}

// A list is due for replacement when an entry is null, when its quest has left the configuration,
// or when the expiry is past or implausibly far ahead. One bad entry is enough to replace all of
// them, even before midnight.
bool OfflineDailyQuestClient::IsNewListDue() const {
	for (const auto& [key, progress] : questsStorage->dailyQuestsProgress) {
		if (!progress || !questsRepository.questMap.Contains(progress->questId)) return true;
	}
	const DateTime now = AppDateTime::UtcNow();
	const DateTime expiry = questsStorage->nextDailyQuestsRefreshTime;
	// A draft expires at the next midnight, at most one day ahead, so a valid list stays below the
	// upper limit. At noon on 10 May, an expiry at midnight on 11 May is kept, while one at
	// midnight on 13 May lies beyond noon on 12 May and is replaced.
	return expiry < now || expiry > now.AddDays(MaxListDays);
}

Task<BaseResponse<>> OfflineDailyQuestClient::DraftDailyQuests(const QuestsConfig& config) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		ProgressMap list;
		// TryAdd fails for an id that is already in the list, so duplicates throw just as unknown
		// quests do.
		const auto add = [&](const QuestId& id) {
			if (!questsRepository.questMap.Contains(id) ||
				!list.TryAdd(id.ToText(), std::make_shared<QuestProgress>(QuestProgress{id}))) {
				throw ArgumentException(Format("The quest {0} is unknown or listed twice", id));
			}
		};
		std::ranges::for_each(config.mustHaveQuests, add);
		// The expiry keeps its default value until a first list is drafted, which is how a new
		// player is recognised. It has to be read before it is overwritten below.
		if (questsStorage->nextDailyQuestsRefreshTime == DateTime())
			std::ranges::for_each(config.newPlayerQuests, add);
		else
			std::ranges::for_each(DrawRandomQuests(config), add);

		// The storage changes only after the list is complete, so an exception from add leaves the
		// old quests and their expiry in place.
		questsStorage->dailyQuestsProgress = std::move(list);
		questsStorage->dailyQuestsFinalRewardClaimed = false;
		// Dropping the time of day gives the coming midnight: 15:30 on 10 May becomes 00:00 on 11
		// May.
		questsStorage->nextDailyQuestsRefreshTime = AppDateTime::UtcNow().AddDays(1).date();
		Commit(answer);
	});
}

// Walks the configured quests in random order and takes each one that still has a place in its
// difficulty and a type not used yet. The result is shorter than the configured counts when too
// few quests fit.
std::vector<QuestId> OfflineDailyQuestClient::DrawRandomQuests(const QuestsConfig& config) const {
	OrderedSet<QuestType> usedTypes;
	// The fixed quests block their types but take no place from the difficulty counts.
	for (const QuestId& id : config.mustHaveQuests) usedTypes.Add(id.questType);
	OrderedMap<QuestDifficulty, std::int32_t> remaining{{QuestDifficulty::Easy, config.easyQuestsCount},
		{QuestDifficulty::Medium, config.mediumQuestsCount}, {QuestDifficulty::Hard, config.hardQuestsCount}};

	std::vector<QuestId> drawn;
	for (const auto& quest : ShuffleNew(config.quests)) {
		// The order of the tests matters, because Add marks the type as used. If no hard place is
		// left, PlayTime_Hard is skipped before its type is marked, and PlayTime_Easy can still be
		// drawn.
		if (remaining[quest->difficulty] < 1 || !usedTypes.Add(quest->type)) continue;
		--remaining[quest->difficulty];
		drawn.push_back(quest->id());
	}
	return drawn;
}

// Marks the answer as succeeded only after Save has returned. It passes no value, so the reward
// methods set theirs beforehand.
void OfflineDailyQuestClient::Commit(BaseResponse<>& answer) {
	dataService.Save(questsStorage);
	answer.Succeed();
}

Task<BaseResponse<std::shared_ptr<QuestsStorage>>> OfflineDailyQuestClient::GetQuestsStorage(CancellationToken) {
	return AnswerWith(questsStorage);
}

Task<BaseResponse<>> OfflineDailyQuestClient::SaveQuestsStorage(
	std::shared_ptr<QuestsStorage> storage, CancellationToken) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		// From here on the client works on the given object, which therefore must not be null.
		questsStorage = std::move(storage);
		Commit(answer);
	});
}

Task<BaseResponse<DateTime>> OfflineDailyQuestClient::GetNextRefreshTime(CancellationToken) {
	return AnswerWith(questsStorage->nextDailyQuestsRefreshTime);
}

Task<BaseResponse<>> OfflineDailyQuestClient::SetNextRefreshTime(DateTime time, CancellationToken) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		questsStorage->nextDailyQuestsRefreshTime = time;
		Commit(answer);
	});
}

Task<BaseResponse<bool>> OfflineDailyQuestClient::GetFinalQuestRewardCollected(CancellationToken) {
	return AnswerWith(questsStorage->dailyQuestsFinalRewardClaimed);
}

Task<BaseResponse<IDailyQuestClient::ProgressMap>> OfflineDailyQuestClient::GetDailyQuestsProgress(CancellationToken) {
	return AnswerWith(questsStorage->dailyQuestsProgress);
}

Task<BaseResponse<>> OfflineDailyQuestClient::SetDailyQuestsProgress(ProgressMap progress, CancellationToken) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		// Replaces the whole list, but leaves the expiry and the final reward's flag as they are.
		questsStorage->dailyQuestsProgress = std::move(progress);
		Commit(answer);
	});
}

Task<IDailyQuestClient::RewardResponse> OfflineDailyQuestClient::CollectDailyQuestReward(
	const std::string& questId, CancellationToken) {
	const Refusal refuse;
	return Answer<RewardResponse>([&](auto& answer) {
		// An unknown id and an entry without progress both give null here. Both lookups come
		// before the first change, so a refusal leaves the progress untouched.
		const auto progress = questsStorage->dailyQuestsProgress.ValueOr(questId, nullptr);
		if (!progress) return refuse.Named("Quest progress not found: " + questId);
		const auto quest = questsRepository.questMap.ValueOr(progress->questId, nullptr);
		if (!quest) return refuse.Named(Format("Quest data not found: {0}", progress->questId));
		progress->isCollected = true;
		// Raises the score to the target, so that a collected quest also counts as complete: 3 of
		// 5 becomes 5 of 5.
		progress->score = quest->targetScore;
		answer.value = RewardOf(*quest, remoteConfig.featureFlags());
		rewardApplier.ApplyRewards(*answer.value, RewardSource::DailyQuest);
		Commit(answer);
	});
}

Task<IDailyQuestClient::RewardResponse> OfflineDailyQuestClient::CollectFinalQuestReward(CancellationToken) {
	return Answer<RewardResponse>([&](auto& answer) {
		answer.value = FinalRewardOf(questsRepository.dailyQuestsConfig);
		rewardApplier.ApplyRewards(*answer.value, RewardSource::DailyQuest);
		// Stays set until DraftDailyQuests clears it for the next list.
		questsStorage->dailyQuestsFinalRewardClaimed = true;
		Commit(answer);
	});
}

} // namespace critters

/*
 * Fills the cache from the storage and passes on score changes to its listeners.
 */
#include "game/quests/QuestsCache.h"

namespace critters {

void QuestsCache::SetCache(const QuestsStorage& storage) {
	dailyQuestsProgress = storage.dailyQuestsProgress;
	nextRefreshTime = storage.nextDailyQuestsRefreshTime;
	finalQuestRewardCollected = storage.dailyQuestsFinalRewardClaimed;
}

void QuestsCache::UpdateQuestProgress(const QuestProgress& progress) {
	// The record may be the very object that was passed in; the assignments then change nothing,
	// but the event is still set.
	const auto record = dailyQuestsProgress.ValueOr(progress.questId.ToText(), nullptr);
	if (!record) return;
	record->score = progress.score;
	record->isCollected = progress.isCollected;
	questUpdated.Set(record);
}

} // namespace critters

/*
 * Holds what the screens read about the daily quests, and the events that tell them of changes.
 * SetCache and the setters of the refresh time and the final reward raise no event, so
 * NotifyQuestsRefreshed has to be called once the new values are in place.
 */
#pragma once

#include "game/quests/IQuestsWriter.h"
#include "game/quests/QuestData.h"
#include "game/requests/BaseCache.h"
#include "game/save/storages/QuestsStorage.h"
#include "velmora/base/events/BindableEvent.h"

#include <memory>

namespace critters {

// The cache of the daily quests and their scores.
class QuestsCache : public BaseCache, public IQuestsWriter {
public:
	// Ties the events to the cache's own disposal, so a new event belongs in this list too.
	QuestsCache() { DisposeWithCache(questUpdated, claimableQuestChanged, questsRefreshed); }

	IEventBinder<std::shared_ptr<QuestProgress>>& questUpdatedBinder() const override { return questUpdated; }
	IEventBinder<bool>& claimableQuestChangedBinder() const override { return claimableQuestChanged; }
	IEventBinder<>& questsRefreshedBinder() const override { return questsRefreshed; }
	// The event's last value is the only record of this flag, so the flag and what listeners were
	// told cannot drift apart.
	bool GetHasClaimableQuests() const override { return claimableQuestChanged.value(); }
	DateTime GetNextRefreshTime() const override { return nextRefreshTime; }
	bool GetFinalQuestRewardCollected() const override { return finalQuestRewardCollected; }
	const ProgressMap& GetDailyQuestsProgress() const override { return dailyQuestsProgress; }

	void SetCache(const QuestsStorage& storage) override;
	void SetNextRefreshTime(DateTime time) override { nextRefreshTime = time; }
	void SetFinalQuestRewardCollected(bool collected) override { finalQuestRewardCollected = collected; }
	void UpdateQuestProgress(const QuestProgress& progress) override;
	void NotifyQuestsRefreshed() override { questsRefreshed.Trigger(); }
	void SetHasClaimableQuests(bool hasClaimableQuests) override { claimableQuestChanged.Set(hasClaimableQuests); }

private:
	ProgressMap dailyQuestsProgress;
	DateTime nextRefreshTime;
	bool finalQuestRewardCollected = false;
	// The events are mutable because the const getters hand them out as non-const binders.
	mutable BindableEvent<std::shared_ptr<QuestProgress>> questUpdated;
	mutable BindableEvent<bool> claimableQuestChanged;
	mutable BindableEvent<> questsRefreshed;
};

} // namespace critters

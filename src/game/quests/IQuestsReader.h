#pragma once

#include "base/collections/OrderedMap.h"
#include "base/events/BindableEvent.h"
#include "base/time/DateTime.h"
#include "game/quests/QuestData.h"

#include <memory>
#include <string>

// The day's quests as the screens see them.
class IQuestsReader {
public:
	// By the text of the quest's id, in the order in which they were drawn.
	using ProgressMap = OrderedMap<std::string, std::shared_ptr<QuestProgress>>;

	virtual ~IQuestsReader() = default;

	// Several updates of one quest in a row notify once; DailyQuestsService tells of each.
	virtual IEventBinder<std::shared_ptr<QuestProgress>>& questUpdatedBinder() const = 0;
	virtual IEventBinder<bool>& claimableQuestChangedBinder() const = 0;
	virtual IEventBinder<>& questsRefreshedBinder() const = 0;
	virtual bool GetHasClaimableQuests() const = 0;
	virtual DateTime GetNextRefreshTime() const = 0;
	virtual bool GetFinalQuestRewardCollected() const = 0;
	virtual const ProgressMap& GetDailyQuestsProgress() const = 0;
};

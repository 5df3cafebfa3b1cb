#pragma once

#include "game/quests/QuestData.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/DateTime.h"

#include <memory>
#include <string>

namespace critters {

// Read access to the daily quests.
class IQuestsReader {
public:
	// Keyed by the text of the quest's id, in the order in which the quests were drawn.
	using ProgressMap = OrderedMap<std::string, std::shared_ptr<QuestProgress>>;

	virtual ~IQuestsReader() = default;

	// Consecutive updates of the same quest raise this event once. DailyQuestsService raises one for each update.
	virtual IEventBinder<std::shared_ptr<QuestProgress>>& questUpdatedBinder() const = 0;
	virtual IEventBinder<bool>& claimableQuestChangedBinder() const = 0;
	virtual IEventBinder<>& questsRefreshedBinder() const = 0;
	virtual bool GetHasClaimableQuests() const = 0;
	virtual DateTime GetNextRefreshTime() const = 0;
	virtual bool GetFinalQuestRewardCollected() const = 0;
	virtual const ProgressMap& GetDailyQuestsProgress() const = 0;
};

} // namespace critters

/*
 * Holds the state of the daily quests: progress by quest id, the final reward flag and the next
 * refresh time.
 */
#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"

#include <string>

namespace critters {

// A forward declaration is enough for the shared pointers below.
struct QuestProgress;

// The daily quests.
class QuestsStorage : public BaseStorage<QuestsStorage> {
public:
	NAMED(QuestsStorage);

	bool dailyQuestsFinalRewardClaimed = false;
	OrderedMap<std::string, std::shared_ptr<QuestProgress>> dailyQuestsProgress; // keyed by quest id
	DateTime nextDailyQuestsRefreshTime;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters

#pragma once

#include "base/collections/OrderedMap.h"
#include "base/time/DateTime.h"
#include "game/save/BaseStorage.h"

#include <string>

struct QuestProgress;

// The quests of the day.
class QuestsStorage : public BaseStorage<QuestsStorage> {
public:
	NAMED(QuestsStorage);

	bool dailyQuestsFinalRewardClaimed = false;
	OrderedMap<std::string, std::shared_ptr<QuestProgress>> dailyQuestsProgress; // by the text of the quest's id
	DateTime nextDailyQuestsRefreshTime;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

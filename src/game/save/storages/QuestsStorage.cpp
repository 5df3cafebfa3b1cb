/*
 * Names the daily quest fields for the save.
 */
#include "game/save/storages/QuestsStorage.h"

#include "game/quests/QuestData.h"

namespace critters {

void QuestsStorage::List(Members& m) {
	m("DailyQuestsFinalRewardClaimed", dailyQuestsFinalRewardClaimed)("DailyQuestsProgress", dailyQuestsProgress);
	m("NextDailyQuestsRefreshTime", nextDailyQuestsRefreshTime);
	// Repeats the value that saveOnCloud() returns in the header, so change both together.
	m.Constant("SaveOnCloud", true);
}

} // namespace critters

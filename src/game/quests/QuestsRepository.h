#pragma once

#include "game/quests/QuestData.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"

#include <vector>

namespace critters {

// The configuration of the daily or weekly quests: all that can be drawn, and how many of each difficulty are.
struct QuestsConfig {
	std::int32_t easyQuestsCount = 0;
	std::int32_t mediumQuestsCount = 0;
	std::int32_t hardQuestsCount = 0;
	Array<QuestId> mustHaveQuests;  // included every day
	Array<QuestId> newPlayerQuests; // the quests of a player's first day
	std::vector<std::shared_ptr<QuestData>> quests;
	std::shared_ptr<RewardPack> completionRewards;

	OrderedMap<QuestDifficulty, std::vector<std::shared_ptr<QuestData>>> questsByDifficulty;

	void Prepare();
	void List(Members& m);
};

// The configuration of the daily and the weekly quests.
struct QuestsRepository {
	QuestsConfig dailyQuestsConfig;
	QuestsConfig weeklyQuestsConfig;
	OrderedMap<QuestId, std::shared_ptr<QuestData>> questMap; // of the daily quests

	void Prepare();
	void List(Members& m);
};

} // namespace critters

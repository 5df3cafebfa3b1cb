#pragma once

#include "base/collections/Array.h"
#include "base/collections/OrderedMap.h"
#include "game/quests/QuestData.h"

#include <vector>

// One set of quests: all that can be drawn, and how a day's choice is made up.
struct QuestsConfig {
	std::int32_t easyQuestsCount = 0;
	std::int32_t mediumQuestsCount = 0;
	std::int32_t hardQuestsCount = 0;
	Array<QuestId> mustHaveQuests;  // part of every day
	Array<QuestId> newPlayerQuests; // the quests until the first new day
	std::vector<std::shared_ptr<QuestData>> quests;
	std::shared_ptr<RewardPack> completionRewards;

	OrderedMap<QuestDifficulty, std::vector<std::shared_ptr<QuestData>>> questsByDifficulty;

	void Prepare();
	void List(Members& m);
};

// The quests of the day and those of the week.
struct QuestsRepository {
	QuestsConfig dailyQuestsConfig;
	QuestsConfig weeklyQuestsConfig;
	OrderedMap<QuestId, std::shared_ptr<QuestData>> questMap; // of the daily quests

	void Prepare();
	void List(Members& m);
};

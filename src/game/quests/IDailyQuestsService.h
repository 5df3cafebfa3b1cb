#pragma once

#include "engine/tasks/Task.h"
#include "game/quests/QuestData.h"

#include <utility>
#include <vector>

// The quests of the day.
class IDailyQuestsService {
public:
	// A copy of what is asked, with the player's own progress.
	using Quests = std::vector<std::pair<QuestData, std::shared_ptr<QuestProgress>>>;

	virtual ~IDailyQuestsService() = default;
	virtual Quests GetOnGoingQuests() = 0;
	// Tells the backend the score that the progress has now.
	virtual Task<> AddQuestScore(std::shared_ptr<QuestProgress> questProgress, CancellationToken cancellation) = 0;
	// New quests come in ten seconds.
	virtual Task<> SetToRefreshInTen(CancellationToken cancellation) = 0;
};

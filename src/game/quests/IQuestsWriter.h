#pragma once

#include "game/quests/IQuestsReader.h"
#include "game/quests/QuestData.h"

class QuestsStorage;

// Changes the day's quests as the screens see them.
class IQuestsWriter : public IQuestsReader {
public:
	// The cache holds the storage's own progress records from then on.
	virtual void SetCache(const QuestsStorage& storage) = 0;
	virtual void SetNextRefreshTime(DateTime time) = 0;
	virtual void SetFinalQuestRewardCollected(bool collected) = 0;
	// A quest that is not on the list is ignored.
	virtual void UpdateQuestProgress(const QuestProgress& progress) = 0;
	virtual void NotifyQuestsRefreshed() = 0;
	virtual void SetHasClaimableQuests(bool hasClaimableQuests) = 0;
};

#pragma once

#include "game/quests/IQuestsReader.h"
#include "game/quests/QuestData.h"

namespace critters {

class QuestsStorage;

// Changes the daily quests that the screens show.
class IQuestsWriter : public IQuestsReader {
public:
	// The cache shares the storage's progress objects from then on.
	virtual void SetCache(const QuestsStorage& storage) = 0;
	virtual void SetNextRefreshTime(DateTime time) = 0;
	virtual void SetFinalQuestRewardCollected(bool collected) = 0;
	// Ignores a quest that is not one of the current ones.
	virtual void UpdateQuestProgress(const QuestProgress& progress) = 0;
	virtual void NotifyQuestsRefreshed() = 0;
	virtual void SetHasClaimableQuests(bool hasClaimableQuests) = 0;
};

} // namespace critters

#pragma once

#include "base/collections/OrderedMap.h"
#include "base/time/DateTime.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/requests/BaseResponse.h"

#include <memory>
#include <string>

class QuestsStorage;
class RewardPack;
struct QuestProgress;

// The backend of the daily quests. The storage and the records that it answers with are the live ones of the save.
class IDailyQuestClient {
public:
	using ProgressMap = OrderedMap<std::string, std::shared_ptr<QuestProgress>>;
	using RewardResponse = BaseResponse<std::shared_ptr<RewardPack>>;

	virtual ~IDailyQuestClient() = default;

	virtual Task<BaseResponse<std::shared_ptr<QuestsStorage>>> GetQuestsStorage(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SaveQuestsStorage(
		std::shared_ptr<QuestsStorage> storage, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<DateTime>> GetNextRefreshTime(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SetNextRefreshTime(DateTime time, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> GetFinalQuestRewardCollected(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<ProgressMap>> GetDailyQuestsProgress(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SetDailyQuestsProgress(ProgressMap progress, CancellationToken cancellation) = 0;

	// Whether the reward is earned is the caller's to check.
	virtual Task<RewardResponse> CollectDailyQuestReward(
		const std::string& questId, CancellationToken cancellation) = 0;
	virtual Task<RewardResponse> CollectFinalQuestReward(CancellationToken cancellation) = 0;
	// Draws a new list when one is due.
	virtual Task<> FetchDailyQuests(CancellationToken cancellation) = 0;
};

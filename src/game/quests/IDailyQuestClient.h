#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <memory>
#include <string>

namespace critters {

class QuestsStorage;
class RewardPack;
struct QuestProgress;

// The backend of the daily quests. It answers with the live objects of the save, not with copies.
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

	// The caller checks whether the reward is earned.
	virtual Task<RewardResponse> CollectDailyQuestReward(
		const std::string& questId, CancellationToken cancellation) = 0;
	virtual Task<RewardResponse> CollectFinalQuestReward(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> IsNewListDue(CancellationToken cancellation) = 0;
	// Draws new quests if the current ones have expired. Rewards that were not collected before are lost.
	virtual Task<> FetchDailyQuests(CancellationToken cancellation) = 0;
};

} // namespace critters

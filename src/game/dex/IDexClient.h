#pragma once

#include "base/collections/OrderedMap.h"
#include "engine/tasks/Task.h"
#include "game/requests/BaseResponse.h"

#include <string>

// The backend of the collection book: badge scores and all of its rewards. Captures do not come here; the backend that
// adds a critter to the save also marks its species.
class IDexClient {
public:
	// The value is the sum of the items paid.
	using RewardResponse = BaseResponse<std::int64_t>;

	virtual ~IDexClient() = default;

	virtual Task<RewardResponse> CollectReward(
		const std::string& critterId, bool baby, CancellationToken cancellation) = 0;
	virtual Task<RewardResponse> CollectBadgeReward(
		const std::string& badgeId, std::int32_t tierIndex, CancellationToken cancellation) = 0;
	// The reward of the lowest tier that is reached but not collected.
	virtual Task<RewardResponse> CollectBadgeReward(const std::string& badgeId, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> AddBadgeScore(
		const std::string& badgeId, std::int32_t scoreToAdd, CancellationToken cancellation) = 0;
	// Skips the pairs that a single request would refuse.
	virtual Task<BaseResponse<>> AddBadgeScores(
		const OrderedMap<std::string, std::int32_t>& badgeScores, CancellationToken cancellation) = 0;
};

#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/tasks/Task.h"

#include <string>

namespace critters {

// The backend of the dex: badge scores, and the rewards for badges and species. Captures are not reported here, since
// the backend that adds a critter to the save also records its species.
class IDexClient {
public:
	// The response's value is the sum of the amounts paid.
	using RewardResponse = BaseResponse<std::int64_t>;

	virtual ~IDexClient() = default;

	virtual Task<RewardResponse> CollectReward(
		const std::string& critterId, bool baby, CancellationToken cancellation) = 0;
	virtual Task<RewardResponse> CollectBadgeReward(
		const std::string& badgeId, std::int32_t tierIndex, CancellationToken cancellation) = 0;
	// Collects the lowest tier whose reward has not been collected.
	virtual Task<RewardResponse> CollectBadgeReward(const std::string& badgeId, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> AddBadgeScore(
		const std::string& badgeId, std::int32_t scoreToAdd, CancellationToken cancellation) = 0;
	// Skips the entries that AddBadgeScore would refuse.
	virtual Task<BaseResponse<>> AddBadgeScores(
		const OrderedMap<std::string, std::int32_t>& badgeScores, CancellationToken cancellation) = 0;
};

} // namespace critters

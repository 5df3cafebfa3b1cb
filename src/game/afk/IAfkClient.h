#pragma once

#include "base/collections/OrderedSet.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/requests/BaseResponse.h"

#include <memory>
#include <string>

class InventoryStorage;
class RewardPack;

// The backend of the rewards for time away.
class IAfkClient {
public:
	// Rewards are offered once the absences add up to more than this.
	static constexpr double MinimumSeconds = 120;

	virtual ~IAfkClient() = default;

	// Credits the last absence. Answers with the live inventory when there is enough to offer, else with null.
	virtual Task<BaseResponse<std::shared_ptr<InventoryStorage>>> GetAfkRewards(CancellationToken cancellation) = 0;
	// Answers with what was added to the save, where the relics to sell are coins.
	virtual Task<BaseResponse<std::shared_ptr<RewardPack>>> CollectAfkRewards(
		const OrderedSet<std::string>& itemsToSell, CancellationToken cancellation) = 0;
};

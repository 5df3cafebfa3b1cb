#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <memory>
#include <string>

namespace critters {

class InventoryStorage;
class RewardPack;

// The backend of the idle rewards, which the party earns while the player is away.
class IAfkClient {
public:
	// Rewards are offered once the accumulated time away exceeds this.
	static constexpr double MinimumSeconds = 120;

	virtual ~IAfkClient() = default;

	// Whether the time since the player left is still to be credited, because no time server has answered yet.
	virtual bool isAbsenceOpen() const = 0;
	// Credits the time since the player left. Answers with the live inventory of the save when there are enough
	// rewards to offer, else with null.
	virtual Task<BaseResponse<std::shared_ptr<InventoryStorage>>> GetAfkRewards(CancellationToken cancellation) = 0;
	// Pays the rewards into the save and answers with what was paid. Equipment to be sold is paid in coins.
	virtual Task<BaseResponse<std::shared_ptr<RewardPack>>> CollectAfkRewards(
		const OrderedSet<std::string>& itemsToSell, CancellationToken cancellation) = 0;
};

} // namespace critters

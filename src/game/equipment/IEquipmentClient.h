#pragma once

#include "game/equipment/EquipmentUpgradeAttemptResponse.h"
#include "game/requests/IClient.h"

#include <string>
#include <vector>

namespace critters {

class RewardPack;

// The backend that sells and upgrades equipment. ICharacterClient puts it on critters.
class IEquipmentClient : public IClient {
public:
	// The value is a pack with the coins paid.
	using SaleResponse = BaseResponse<std::shared_ptr<RewardPack>>;

	// Clears the "new" badge.
	virtual void Inspect(const std::string& equipmentId) = 0;
	virtual Task<SaleResponse> Sell(const std::string& equipmentId, CancellationToken cancellation) = 0;
	virtual Task<SaleResponse> SellMany(
		const std::vector<std::string>& equipmentIds, CancellationToken cancellation) = 0;
	// The critter's id is empty for an item in the inventory.
	virtual Task<EquipmentUpgradeAttemptResponse> UpgradeEquipmentAttempt(
		const std::string& equipmentUid, const std::string& equippedOnCharacterUid, CancellationToken cancellation) = 0;
};

} // namespace critters

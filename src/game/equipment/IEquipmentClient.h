#pragma once

#include "game/equipment/EquipmentUpgradeAttemptResponse.h"
#include "game/requests/IClient.h"

#include <string>
#include <vector>

class RewardPack;

// The backend of relics: selling and upgrading them. Wearing them is ICharacterClient's.
class IEquipmentClient : public IClient {
public:
	// The value is a pack with the coins paid.
	using SaleResponse = BaseResponse<std::shared_ptr<RewardPack>>;

	// The relic no longer counts as new.
	virtual void Inspect(const std::string& equipmentId) = 0;
	virtual Task<SaleResponse> Sell(const std::string& equipmentId, CancellationToken cancellation) = 0;
	virtual Task<SaleResponse> SellMany(
		const std::vector<std::string>& equipmentIds, CancellationToken cancellation) = 0;
	// The critter's id is empty for a relic in the inventory.
	virtual Task<EquipmentUpgradeAttemptResponse> UpgradeEquipmentAttempt(
		const std::string& equipmentUid, const std::string& equippedOnCharacterUid, CancellationToken cancellation) = 0;
};

#pragma once

#include "game/save/storages/BaseStorage.h"
#include "game/store/AdsPlacement.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"

#include <string>

namespace critters {

class RewardPack;
struct StorePurchaseData;
struct WatchedAdsCount;

// The player's store offers, which are generated individually, and the purchases. Keyed by product id.
class StoreStorage : public BaseStorage<StoreStorage> {
public:
	NAMED(StoreStorage);

	std::int32_t storeHash = 0; // hash of the catalogue from which the offers were generated
	OrderedMap<std::string, std::shared_ptr<RewardPack>> storeRewards;
	OrderedMap<std::string, std::shared_ptr<StorePurchaseData>> purchases;
	OrderedMap<std::string, std::int32_t> purchaseSkuCount;
	// 1 for unlocked slots.
	Array<std::int32_t> unlockedCharacterSlots{1, 1, 1, 1, 0, 0};
	Array<std::int32_t> unlockedEquipmentSlots{1, 1, 1, 1, 0, 0};
	OrderedMap<AdsPlacement, std::shared_ptr<WatchedAdsCount>> adsCooldowns;

	// Creates a record that starts now if there is none.
	std::shared_ptr<StorePurchaseData> GetPurchase(const std::string& purchaseId, DateTime now);

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters

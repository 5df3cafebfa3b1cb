/*
 * Names the store's offers, purchases and slots for the save, and creates purchase records on
 * demand.
 */
#include "game/save/storages/StoreStorage.h"

#include "game/rewards/RewardPack.h"
#include "game/store/StorePurchaseData.h"

namespace critters {

std::shared_ptr<StorePurchaseData> StoreStorage::GetPurchase(const std::string& purchaseId, DateTime now) {
	// Inserts a null entry for an unknown id. Being a reference, it lets the assignment below fill
	// the map itself.
	std::shared_ptr<StorePurchaseData>& purchase = purchases[purchaseId];
	// An existing record keeps its creation date; now is ignored.
	if (purchase) return purchase;
	purchase = std::make_shared<StorePurchaseData>();
	purchase->creationDate = now;
	return purchase;
}

void StoreStorage::List(Members& m) {
	m("StoreHash", storeHash)("StoreRewards", storeRewards)("Purchases", purchases);
	m("PurchaseSkuCount", purchaseSkuCount)("UnlockedCharacterSlots", unlockedCharacterSlots);
	m("UnlockedEquipmentSlots", unlockedEquipmentSlots)("AdsCooldowns", adsCooldowns);
}

} // namespace critters

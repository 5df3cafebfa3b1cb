/*
 * Lists the store's members with their names in saves; BaseStorage copies by this list too, so an
 * omitted member would be lost in clones.
 */
#include "game/save/StoreStorage.h"

#include "game/rewards/RewardPack.h"
#include "game/store/StorePurchaseData.h"

void StoreStorage::List(Members& m) {
	m("StoreHash", storeHash)("StoreRewards", storeRewards)("Purchases", purchases);
	m("PurchaseSkuCount", purchaseSkuCount)("UnlockedCharacterSlots", unlockedCharacterSlots);
	m("UnlockedEquipmentSlots", unlockedEquipmentSlots)("AdsCooldowns", adsCooldowns);
}

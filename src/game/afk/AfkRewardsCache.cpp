/*
 * Copies the uncollected idle rewards out of the inventory storage and signals whether there are
 * any to offer.
 */
#include "game/afk/AfkRewardsCache.h"

#include "game/afk/IAfkClient.h"
#include "game/critters/CharacterInstance.h"
#include "game/wallet/ItemType.h"

namespace critters {

void AfkRewardsCache::SetCache(const InventoryStorage& storage) {
	softCurrency = storage.farmItems.ValueOr(ItemType::SoftCurrency, 0);
	xp = storage.farmItems.ValueOr(ItemType::Xp, 0);
	equipmentRewards.clear();
	for (const auto& [uniqueId, relic] : storage.farmEquipments) equipmentRewards.push_back(relic);
	// Equipment alone is not enough: 500 seconds with a relic but no soft currency gives false,
	// and so do exactly 120 seconds.
	hasAfkRewards_.Set(storage.totalAfkSeconds > IAfkClient::MinimumSeconds && softCurrency > 0);
}

void AfkRewardsCache::SetRewardsCollected() {
	softCurrency = 0;
	xp = 0;
	equipmentRewards.clear();
	hasAfkRewards_.Set(false);
}

} // namespace critters

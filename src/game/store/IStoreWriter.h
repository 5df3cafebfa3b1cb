#pragma once

#include "game/store/IStoreReader.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

class CharacterRepository;
class Economy;
class StoreRepository;
class StoreStorage;

// Changes the store that the screens show.
class IStoreWriter : public IStoreReader {
public:
	// A product that cannot be displayed is logged and left out.
	virtual void SetCache(const StoreStorage& storeStorage, const StoreRepository& storeRepository,
		const Economy& economy, const CharacterRepository& characterRepository, DateTime now) = 0;
	// Adds the products of a new rotation.
	virtual void UpdateProducts(const std::vector<Product>& products, StoreSection section) = 0;
	virtual void TriggerPurchase(const std::string& productId) = 0;
	virtual void SetDailyOfferShown(bool isShown) = 0;

	// 1 for each slot that is unlocked.
	virtual Array<std::int32_t>& unlockedCharacterSlots() = 0;
	virtual Array<std::int32_t>& unlockedEquipmentSlots() = 0;
};

} // namespace critters

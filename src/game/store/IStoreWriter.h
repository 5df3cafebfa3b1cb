#pragma once

#include "base/collections/Array.h"
#include "base/time/DateTime.h"
#include "game/store/IStoreReader.h"

class CharacterRepository;
class Economy;
class StoreRepository;
class StoreStorage;

// Changes the store that the screens show.
class IStoreWriter : public IStoreReader {
public:
	// A product that cannot be shown is logged and left out.
	virtual void SetCache(const StoreStorage& storeStorage, const StoreRepository& storeRepository,
		const Economy& economy, const CharacterRepository& characterRepository, DateTime now) = 0;
	// Takes in a new rotation.
	virtual void UpdateProducts(const std::vector<Product>& products, StoreSection section) = 0;
	virtual void TriggerPurchase(const std::string& productId) = 0;
	virtual void SetDailyOfferShown(bool isShown) = 0;

	// 1 where the slot is unlocked.
	virtual Array<std::int32_t>& unlockedCharacterSlots() = 0;
	virtual Array<std::int32_t>& unlockedEquipmentSlots() = 0;
};

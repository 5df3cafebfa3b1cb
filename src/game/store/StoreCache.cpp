/*
 * Builds the player's product instances from the save and answers the store's queries from them.
 * SetCache replaces the products: it joins each saved content with its catalogue entry and
 * purchase record, lets Store link the shared advertisement counter, and then picks the best
 * offer. Later changes come in through UpdateProducts and TriggerPurchase, which also fire the
 * events.
 */
#include "game/store/StoreCache.h"

#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/save/storages/StoreStorage.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/store/StoreRepository.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

void StoreCache::SetCache(const StoreStorage& storeStorage, const StoreRepository& storeRepository,
	const Economy& economy, const CharacterRepository& characterRepository, DateTime now) {
	products_.Clear();
	// Must precede the loop, since Store links instances to the counters in this map.
	adsCounters = storeStorage.adsCooldowns;
	for (const auto& [id, content] : storeStorage.storeRewards) {
		const auto data = storeRepository.productsMap.ValueOr(id, nullptr);
		const auto purchase = data ? storeStorage.purchases.ValueOr(data->GetPurchaseId(), nullptr) : nullptr;
		if (!purchase || !content) {
			AppLogger::Error("Product data not found in store repository for product id: " + id);
			continue;
		}
		// A product whose price or instance cannot be created is logged and left out, without
		// losing the rest.
		try {
			const std::int64_t price = data->GetPrice(*content, economy, characterRepository);
			Store(std::make_shared<StoreProductInstanceV2>(data, *purchase, *content, nullptr, price));
		} catch (const std::exception&) {
			const ExceptionText failure = Describe(std::current_exception());
			AppLogger::Exception(Exception(Format(
				"Error creating product instance for product id: {0} : {1} {2}", id, failure.message, failure.stack)));
		}
	}
	ChooseBestOffer(now);
	characterSlots = storeStorage.unlockedCharacterSlots;
	equipmentSlots = storeStorage.unlockedEquipmentSlots;
}

void StoreCache::Store(const Product& product) {
	if (product->adsPlacement() != AdsPlacement::Undefined) {
		std::shared_ptr<WatchedAdsCount>& counter = adsCounters[product->adsPlacement()];
		if (!counter) counter = std::make_shared<WatchedAdsCount>();
		product->SetWatchedAdsCount(counter);
	}
	products_.Set(product->productId(), product);
}

void StoreCache::ChooseBestOffer(DateTime now) {
	// The lowest display order wins; with equal orders the first product met stays, because the
	// test below skips equal ones.
	std::int32_t bestOrder = INT32_MAX;
	for (const auto& [id, product] : products_) {
		const bool isOffer = (product->productData().tags & ProductTags::Offer) != ProductTags::None;
		if (!isOffer || !product->AvailableInStore(now) || product->displayOrderInSection() >= bestOrder) continue;
		bestOrder = product->displayOrderInSection();
		bestOfferId_ = id;
	}
}

bool StoreCache::IsLocked(StoreSection section, std::int32_t slotIndex) const {
	if (section != StoreSection::RotatingCharacters && section != StoreSection::RotatingEquipments) return false;
	const auto& slots = section == StoreSection::RotatingCharacters ? characterSlots : equipmentSlots;
	const auto slot = static_cast<std::size_t>(slotIndex);
	// With slots {1, 0, 0}, index 1 is locked and index 0 is not. A negative index becomes a huge
	// unsigned number, so like index 3 it counts as not locked.
	return slot < slots.size() && slots[slot] == 0;
}

void StoreCache::UpdateProducts(const std::vector<Product>& products, StoreSection section) {
	for (const Product& product : products) Store(product);
	// Fired after all products are stored, so that listeners find the new ones.
	sectionUpdated.Set(section);
}

void StoreCache::TriggerPurchase(const std::string& productId) {
	const Product product = GetProductInstance(productId);
	if (!product) return AppLogger::Exception(Exception("Product not found in store cache " + productId));
	purchased.Set(product);
}

} // namespace critters

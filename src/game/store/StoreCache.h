#pragma once

#include "game/requests/BaseCache.h"
#include "game/store/AdsPlacement.h"
#include "game/store/IStoreWriter.h"

namespace critters {

struct StoreProductData;
struct WatchedAdsCount;

// The cache of the store: its products, its locked slots and the best offer. It is filled from the save after the
// backend has updated that. Products with the same advertisement placement share a counter, as in the save.
class StoreCache : public BaseCache, public IStoreWriter {
public:
	StoreCache() { DisposeWithCache(purchased, sectionUpdated); }

	const OrderedMap<std::string, Product>& products() const override { return products_; }
	Product GetProductInstance(const std::string& id) const override { return products_.ValueOr(id, nullptr); }
	bool IsLocked(StoreSection section, std::int32_t slotIndex) const override;
	IEventBinder<Product>& onPurchase() const override { return purchased; }
	IEventBinder<StoreSection>& onSectionUpdate() const override { return sectionUpdated; }
	const std::string& bestOfferId() const override { return bestOfferId_; }
	bool dailyOfferShown() const override { return dailyOfferShown_; }

	void SetCache(const StoreStorage& storeStorage, const StoreRepository& storeRepository, const Economy& economy,
		const CharacterRepository& characterRepository, DateTime now) override;
	void UpdateProducts(const std::vector<Product>& products, StoreSection section) override;
	void TriggerPurchase(const std::string& productId) override;
	void SetDailyOfferShown(bool isShown) override { dailyOfferShown_ = isShown; }
	Array<std::int32_t>& unlockedCharacterSlots() override { return characterSlots; }
	Array<std::int32_t>& unlockedEquipmentSlots() override { return equipmentSlots; }

private:
	void Store(const Product& product);
	void ChooseBestOffer(DateTime now);

	OrderedMap<std::string, Product> products_;
	OrderedMap<AdsPlacement, std::shared_ptr<WatchedAdsCount>> adsCounters;
	Array<std::int32_t> characterSlots{1, 0, 0};
	Array<std::int32_t> equipmentSlots{1, 1, 1, 1, 0, 0};
	std::string bestOfferId_;
	bool dailyOfferShown_ = false;
	mutable BindableEvent<Product> purchased{true};
	mutable BindableEvent<StoreSection> sectionUpdated{true};
};

} // namespace critters

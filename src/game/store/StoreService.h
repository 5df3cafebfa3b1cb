#pragma once

#include "game/notifications/IFreeOffers.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "game/rules/RewardSource.h"
#include "game/store/AdsPlacement.h"
#include "game/store/StoreSection.h"
#include "game/wallet/ConsumeSource.h"
#include "velmora/base/time/DateTime.h"

#include <optional>
#include <vector>

namespace critters {

class IAdsWrapper;
class IBrokerWriter;
class IRewarderService;
class IStoreClient;
class IStoreWriter;
class StoreProductInstanceV2;
class StoreRepository;

// Handles all requests of the store's screens: purchases, rewarded advertisements, slots and rotations. The result of a
// purchase arrives through the store cache, the wallet and the rewarder. The caller first checks that a product is
// available and affordable, since an invalid request restarts the game.
class StoreService : public BaseService, public IInitializableFeature, public IFreeOffers {
public:
	using Product = std::shared_ptr<StoreProductInstanceV2>;

	StoreService(ServiceContext& context, IStoreWriter& storeCache, IStoreClient& storeClient,
		IRewarderService& rewarderService, IAdsWrapper& ads, const StoreRepository& storeRepository,
		IBrokerWriter& broker)
		: BaseService("StoreService", context),
		  storeCache(storeCache),
		  storeClient(storeClient),
		  rewarderService(rewarderService),
		  ads(ads),
		  storeRepository(storeRepository),
		  broker(broker) {}

	// The backend has prepared the store before the caches were filled.
	void Initialize() override {}

	// Uses the cheapest route that is possible (see PurchaseRoute). If the player closes an advertisement early,
	// nothing is granted.
	Task<> BuyProduct(Product product);
	// Buys products that are priced in gems with a single payment. A product that is listed twice is bought twice.
	void BuyManyProducts(std::vector<Product> smartPack, ConsumeSource source);
	// Applies the product's content to the caches and raises the purchase event.
	void ApplyRewards(const Product& product, RewardSource source);

	bool CanWatchRewardedAdsForProduct(const StoreProductInstanceV2& product) const;
	// Returns whether the player watched it to the end.
	Task<bool> WatchRewardedAds(AdsPlacement placement);

	bool IsSlotUnlocked(StoreSection section, std::int32_t slotIndex) const;
	// Returns false, without a restart, when the player holds too few gems.
	bool UnlockSlot(StoreSection section, std::int32_t slotIndex);

	// Whether a rotating product of the section has expired.
	bool SectionIsOutdated(StoreSection section) const;
	// Fetches new products if the section is outdated, and returns when the first of them expires. This and the next
	// function throw on failure.
	Task<std::optional<DateTime>> CheckStoreRotation(StoreSection section, CancellationToken cancellation);
	// Costs gems, unless the section is outdated anyway.
	Task<> BuyStoreSectionRotation(StoreSection section);
	std::optional<DateTime> GetNextRotationTime(StoreSection section) const;

	bool HasProductsInTheSection(StoreSection section) const;
	// The products that have not expired, in display order.
	std::vector<Product> GetSectionOrderedAvailableProducts(StoreSection section, bool hidePurchased) const;
	// Whether any product costs nothing now, or only an advertisement.
	bool HasFreeProductAvailable() const;
	std::optional<DateTime> GetNextAvailableFreeProduct() override;
	void MarkOfferShown();

private:
	// Shows an advertisement and returns the product that it pays for, or null.
	Task<Product> TryAddRewardedAdsCollected(Product product);
	// Both return false when the purchase cannot continue.
	bool Validate(const StoreProductInstanceV2& product);
	bool TryPay(const StoreProductInstanceV2& product);
	// Products with the same purchase id share a purchase record in the save, so the cache has to update all of them.
	std::vector<Product> SharingRecordWith(const Product& product) const;

	IStoreWriter& storeCache;
	IStoreClient& storeClient;
	IRewarderService& rewarderService;
	IAdsWrapper& ads;
	const StoreRepository& storeRepository;
	IBrokerWriter& broker;
	bool isWaitingForAdvertisement = false;
};

} // namespace critters

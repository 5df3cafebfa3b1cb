#pragma once

#include "base/time/DateTime.h"
#include "game/notifications/IFreeOffers.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "game/rules/RewardSource.h"
#include "game/store/AdsPlacement.h"
#include "game/store/StoreSection.h"
#include "game/wallet/ConsumeSource.h"

#include <optional>
#include <vector>

class IAdsWrapper;
class IBrokerWriter;
class IRewarderService;
class IStoreClient;
class IStoreWriter;
class StoreProductInstanceV2;
class StoreRepository;

// What screens ask of the store: purchases, rewarded advertisements, slots and rotations, and what there is to show.
// Purchases give nothing back; their outcome arrives through the store cache, the wallet and the rewarder. The screens
// check first that a product is on sale and affordable; a request that is not restarts the game.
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

	// By the cheapest route that is open (see PurchaseRoute). An advertisement that the player does not finish ends the
	// purchase without a grant.
	Task<> BuyProduct(Product product);
	// Products priced in gems, all in one payment. One that is listed twice is bought twice.
	void BuyManyProducts(std::vector<Product> smartPack, ConsumeSource source);
	// Shows the content in the caches and announces the purchase.
	void ApplyRewards(const Product& product, RewardSource source);

	bool CanWatchRewardedAdsForProduct(const StoreProductInstanceV2& product) const;
	// Says whether it was watched to the end.
	Task<bool> WatchRewardedAds(AdsPlacement placement);

	bool IsSlotUnlocked(StoreSection section, std::int32_t slotIndex) const;
	// False, without a restart, when the gems do not suffice.
	bool UnlockSlot(StoreSection section, std::int32_t slotIndex);

	// Whether a rotating product's time is up.
	bool SectionIsOutdated(StoreSection section) const;
	// Fetches the rotation of an outdated section and says when the first of the new products expires. This and the
	// next throw when they fail.
	Task<std::optional<DateTime>> CheckStoreRotation(StoreSection section, CancellationToken cancellation);
	// For gems, unless the section is outdated anyway.
	Task<> BuyStoreSectionRotation(StoreSection section);
	std::optional<DateTime> GetNextRotationTime(StoreSection section) const;

	bool HasProductsInTheSection(StoreSection section) const;
	// Those that have not expired, in their display order.
	std::vector<Product> GetSectionOrderedAvailableProducts(StoreSection section, bool hidePurchased) const;
	// Whether anything can be had for an advertisement now.
	bool HasFreeProductAvailable() const;
	std::optional<DateTime> GetNextAvailableFreeProduct() override;
	void MarkOfferShown();

private:
	// Shows an advertisement. Gives the product that it has earned, or null.
	Task<Product> TryAddRewardedAdsCollected(Product product);
	// Both give false when the purchase ends here.
	bool Validate(const StoreProductInstanceV2& product);
	bool TryPay(const StoreProductInstanceV2& product);
	// Products with one purchase id share a record in the save, and so they must in the cache.
	std::vector<Product> SharingRecordWith(const Product& product) const;

	IStoreWriter& storeCache;
	IStoreClient& storeClient;
	IRewarderService& rewarderService;
	IAdsWrapper& ads;
	const StoreRepository& storeRepository;
	IBrokerWriter& broker;
	bool isWaitingForAdvertisement = false;
};

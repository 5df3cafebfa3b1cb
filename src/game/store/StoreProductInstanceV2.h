#pragma once

#include "game/rules/RewardSource.h"
#include "game/store/StoreProductData.h"
#include "game/store/StorePurchaseData.h"

namespace critters {

// A product in the player's store: its catalogue data with the player's purchases. It tells whether, how and at what
// price it can be obtained now. StoreService records purchases in it; a rotation replaces it.
class StoreProductInstanceV2 {
public:
	// Copies the content and shares the counter, which may be null. dynamicPrice is ignored unless the price is
	// dynamic.
	StoreProductInstanceV2(std::shared_ptr<const StoreProductData> productData, const StorePurchaseData& purchaseData,
		const RewardPack& content, std::shared_ptr<WatchedAdsCount> watchedAdsCount, std::int64_t dynamicPrice);

	const StoreProductData& productData() const { return *productData_; }
	const std::shared_ptr<RewardPack>& content() const { return content_; }
	const StorePurchaseData& purchaseData() const { return purchase; }
	std::uint32_t purchaseCount() const { return purchase.purchaseCount; }
	DateTime creationDate() const { return purchase.creationDate; }
	std::optional<DateTime> lastPurchase() const { return purchase.lastPurchase; }
	std::optional<DateTime> lastFreeClaim() const { return purchase.lastFreeClaim; }
	const std::shared_ptr<WatchedAdsCount>& watchedAdsCount() const { return watchedAdsCount_; }
	std::optional<DateTime> nextFreeClaim() const { return nextFreeClaim_; }
	std::optional<DateTime> expirationDate() const { return expirationDate_; }

	const std::string& productId() const { return productData_->productId; }
	ProductPriceType priceType() const { return productData_->price.priceType; }
	AdsPlacement adsPlacement() const { return productData_->adsPlacement; }
	StoreSection section() const { return productData_->section; }
	std::int32_t purchaseLimit() const { return productData_->purchaseLimit; }
	std::int32_t displayOrderInSection() const { return productData_->displayOrderInSection; }
	std::int32_t maxAdsPurchasesPerInterval() const { return productData_->maxAdsPurchasesPerInterval; }
	std::int32_t adsPurchaseIntervalInSeconds() const { return productData_->adsPurchaseIntervalInSeconds; }

	// The current price.
	std::int64_t value() const;
	// When it can next be obtained for an advertisement, and when next without paying. The earliest date means now.
	std::optional<DateTime> nextAdsPurchase() const;
	std::optional<DateTime> nextClaimDate() const;

	// At its exact expiry time, a product is expired but still available.
	bool AvailableInStore(DateTime now) const;
	bool IsExpired(DateTime utcNow) const;
	bool CanBeObtainedForFree(DateTime now) const;
	bool CanBeObtainedByWatchingAds(DateTime now) const;
	bool CostsNothing(DateTime now) const { return CanBeObtainedForFree(now) || CanBeObtainedByWatchingAds(now); }
	// The advertisements that are left in the current interval, by the device's clock.
	std::int32_t GetAvailableAds() const;
	// The source under which analytics report the purchase.
	RewardSource GetRewardSource(DateTime now) const;
	// Throws InvalidOperationException when the product cannot be bought.
	void ValidateRegularProductPurchase(DateTime now) const;

	// For StoreService and StoreCache only.
	void RecordPurchase(DateTime now);
	void RecordFreeClaim(DateTime now);
	void SetWatchedAdsCount(std::shared_ptr<WatchedAdsCount> counter) { watchedAdsCount_ = std::move(counter); }

private:
	bool IsSoldOut() const;
	bool IsOver(DateTime now) const { return expirationDate_ && *expirationDate_ < now; }
	DateTime adsWindowEnd() const;

	std::shared_ptr<const StoreProductData> productData_;
	StorePurchaseData purchase;
	std::shared_ptr<RewardPack> content_;
	std::shared_ptr<WatchedAdsCount> watchedAdsCount_;
	std::optional<DateTime> nextFreeClaim_;
	std::optional<DateTime> expirationDate_;
	std::int64_t dynamicPrice = 0;
};

} // namespace critters

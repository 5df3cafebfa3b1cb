/*
 * Tracks one product in the player's store: its dates, its price and the ways to obtain it. The
 * constructor derives the expiration and the next free claim from the purchase record, and the
 * queries compare them with the time. The advertisement counter may be shared with other products,
 * so its dates are calculated on each call instead of stored. The Record methods change this
 * instance's own copy of the purchase record, not the save.
 */
#include "game/store/StoreProductInstanceV2.h"

#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "velmora/base/Exception.h"

#include <algorithm>

namespace critters {

namespace {

DateTime After(DateTime date, std::int32_t seconds) { return date + TimeSpan(seconds * TimeSpan::TicksPerSecond); }

} // namespace

// The initialisers read productData_ because the parameter has been moved from, so productData_
// must be declared before dynamicPrice. The content is cloned to keep the instance independent of
// the caller's pack.
StoreProductInstanceV2::StoreProductInstanceV2(std::shared_ptr<const StoreProductData> productData,
	const StorePurchaseData& purchaseData, const RewardPack& content, std::shared_ptr<WatchedAdsCount> watchedAdsCount,
	std::int64_t dynamicPrice)
	: productData_(std::move(productData)),
	  purchase(purchaseData),
	  content_(content.Clone()),
	  watchedAdsCount_(std::move(watchedAdsCount)),
	  dynamicPrice(productData_->price.isDynamic ? std::max<std::int64_t>(dynamicPrice, 0) : 0) {
	if (productData_->expirationInSeconds > 0) {
		expirationDate_ = After(purchase.creationDate, productData_->expirationInSeconds);
	}
	if (productData_->freePurchaseIntervalInSeconds > 0) {
		// Never claimed means due at once. After a claim at 10:00 with an interval of 14400
		// seconds, the next is at 14:00.
		nextFreeClaim_ = purchase.lastFreeClaim
			? After(*purchase.lastFreeClaim, productData_->freePurchaseIntervalInSeconds)
			: DateTime::MinValue;
	}
}

std::int64_t StoreProductInstanceV2::value() const {
	return productData_->price.isDynamic ? dynamicPrice : productData_->price.value;
}

DateTime StoreProductInstanceV2::adsWindowEnd() const {
	// Needs a counter, so callers check the pointer first.
	return After(watchedAdsCount_->firstWatchedAt, adsPurchaseIntervalInSeconds());
}

std::optional<DateTime> StoreProductInstanceV2::nextAdsPurchase() const {
	if (!watchedAdsCount_) return std::nullopt;
	return watchedAdsCount_->watched < maxAdsPurchasesPerInterval() ? DateTime::MinValue : adsWindowEnd();
}

std::optional<DateTime> StoreProductInstanceV2::nextClaimDate() const {
	const std::optional<DateTime> ads = nextAdsPurchase();
	return ads && nextFreeClaim_ ? std::min(*ads, *nextFreeClaim_) : ads ? ads : nextFreeClaim_;
}

bool StoreProductInstanceV2::IsSoldOut() const {
	// The test for a positive limit also keeps a negative one from becoming a huge unsigned number
	// in the cast.
	return purchaseLimit() > 0 && purchase.purchaseCount >= static_cast<std::uint32_t>(purchaseLimit());
}

bool StoreProductInstanceV2::AvailableInStore(DateTime now) const { return !IsSoldOut() && !IsOver(now); }
bool StoreProductInstanceV2::IsExpired(DateTime utcNow) const { return expirationDate_ && *expirationDate_ <= utcNow; }

bool StoreProductInstanceV2::CanBeObtainedForFree(DateTime now) const {
	// With a limit of 1, a count of 0 is a gift and a count of 1 is not; a limit of 0 never makes
	// one.
	const bool isGift = priceType() == ProductPriceType::None && std::int64_t{purchase.purchaseCount} < purchaseLimit();
	return isGift || (nextFreeClaim_ && *nextFreeClaim_ < now);
}

bool StoreProductInstanceV2::CanBeObtainedByWatchingAds(DateTime now) const {
	if (!watchedAdsCount_ || maxAdsPurchasesPerInterval() <= 0 || adsPurchaseIntervalInSeconds() <= 0) return false;
	return watchedAdsCount_->watched < maxAdsPurchasesPerInterval() || adsWindowEnd() < now;
}

std::int32_t StoreProductInstanceV2::GetAvailableAds() const {
	if (!watchedAdsCount_) return 0;
	// With a maximum of 5 and 3 watched, 2 remain, or 5 once the interval has ended.
	return maxAdsPurchasesPerInterval() - (adsWindowEnd() < DateTime::UtcNow() ? 0 : watchedAdsCount_->watched);
}

RewardSource StoreProductInstanceV2::GetRewardSource(DateTime now) const {
	if (CanBeObtainedForFree(now)) return RewardSource::FreeStoreGiftClaim;
	return CanBeObtainedByWatchingAds(now) ? RewardSource::AdsReward : RewardSource::Store;
}

void StoreProductInstanceV2::ValidateRegularProductPurchase(DateTime now) const {
	if (IsSoldOut()) {
		AppLogger::Error("BuyRegularProduct: regular product already purchased: " + productId());
		throw InvalidOperationException("Regular product already purchased");
	}
	if (IsOver(now)) {
		AppLogger::Error("BuyRegularProduct: regular product expired: " + productId());
		throw InvalidOperationException("Regular product expired");
	}
}

void StoreProductInstanceV2::RecordPurchase(DateTime now) {
	++purchase.purchaseCount;
	purchase.lastPurchase = now;
}

void StoreProductInstanceV2::RecordFreeClaim(DateTime now) {
	purchase.lastFreeClaim = now;
	// The date was derived in the constructor, so it has to move along with lastFreeClaim.
	if (nextFreeClaim_) nextFreeClaim_ = After(now, productData_->freePurchaseIntervalInSeconds);
}

} // namespace critters

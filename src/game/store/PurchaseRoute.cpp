/*
 * Decides how a product is obtained and counts watched advertisements. ChoosePurchaseRoute tries
 * the free routes first and falls back to Currency. CountAdvertisement doesn't check the limit
 * itself, so CanCountAdvertisement has to be asked first.
 */
#include "game/store/PurchaseRoute.h"

#include "game/logging/AppLogger.h"
#include "game/store/StoreProductData.h"

namespace critters {

namespace {

bool IsFreeClaimDue(const StoreProductData& product, const StorePurchaseData& purchase, DateTime now) {
	if (product.freePurchaseIntervalInSeconds <= 0) return false;
	return !purchase.lastFreeClaim || purchase.lastFreeClaim->AddSeconds(product.freePurchaseIntervalInSeconds) <= now;
}

bool HasIntervalEnded(const StoreProductData& product, const WatchedAdsCount& ads, DateTime now) {
	return ads.firstWatchedAt.AddSeconds(product.adsPurchaseIntervalInSeconds) <= now;
}

} // namespace

PurchaseRoute ChoosePurchaseRoute(
	const StoreProductData& product, const StorePurchaseData& purchase, const WatchedAdsCount* ads, DateTime now) {
	// Without a purchase limit, a product priced None is no gift and goes on to the other routes.
	// Whether the limit is used up isn't checked here.
	if (product.price.priceType == ProductPriceType::None && product.purchaseLimit > 0) return PurchaseRoute::Gift;
	if (IsFreeClaimDue(product, purchase, now)) return PurchaseRoute::FreeClaim;
	return CanCountAdvertisement(product, ads, now) ? PurchaseRoute::Advertisement : PurchaseRoute::Currency;
}

bool CanCountAdvertisement(const StoreProductData& product, const WatchedAdsCount* ads, DateTime now) {
	if (product.adsPlacement == AdsPlacement::Undefined) return false;
	if (product.adsPurchaseIntervalInSeconds <= 0 || product.maxAdsPurchasesPerInterval <= 0) return false;
	// An ended interval allows another advertisement even at the limit, because the counter is
	// reset only when the next one is counted.
	return !ads || ads->watched < product.maxAdsPurchasesPerInterval || HasIntervalEnded(product, *ads, now);
}

void CountAdvertisement(const StoreProductData& product, WatchedAdsCount& ads, DateTime now) {
	// With an interval of 3600 seconds begun at 10:00, an advertisement at 10:59 adds to the
	// count, while one at 11:00 resets it and becomes its first.
	if (HasIntervalEnded(product, ads, now)) ads = {.watched = 0, .firstWatchedAt = now};
	++ads.watched;
}

RewardSource ToRewardSource(PurchaseRoute route) {
	switch (route) {
	case PurchaseRoute::Gift: return RewardSource::FreeStoreGiftClaim;
	case PurchaseRoute::FreeClaim: return RewardSource::FreeStoreProductClaim;
	case PurchaseRoute::Advertisement: return RewardSource::AdsReward;
	default: return RewardSource::Store;
	}
}

void LogFreePurchase(PurchaseRoute route, const StoreProductData& product) {
	const char* text = route == PurchaseRoute::Gift ? "BuyRegularProduct: Free gift claim: "
		: route == PurchaseRoute::FreeClaim         ? "BuyRegularProduct: Free claim for product: "
													: "BuyRegularProduct: Ads purchase for product: ";
	AppLogger::BreadCrumb(text + product.productId, "BuyProduct");
}

} // namespace critters

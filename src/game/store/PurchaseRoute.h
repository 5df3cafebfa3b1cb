#pragma once

#include "game/rules/RewardSource.h"
#include "game/store/StorePurchaseData.h"

namespace critters {

struct StoreProductData;

// How a product is obtained. When several routes are possible, the first in this list is used.
enum class PurchaseRoute : std::uint8_t { Gift, FreeClaim, Advertisement, Currency };

// Used by both the store service and its backend, so that they always agree on the price. The counter is that of the
// product's placement, or null when there is none yet. Claims and intervals are due at their exact time.
PurchaseRoute ChoosePurchaseRoute(
	const StoreProductData& product, const StorePurchaseData& purchase, const WatchedAdsCount* ads, DateTime now);

// Whether the limit of the placement allows another advertisement.
bool CanCountAdvertisement(const StoreProductData& product, const WatchedAdsCount* ads, DateTime now);
// The first advertisement after the end of an interval starts a new one.
void CountAdvertisement(const StoreProductData& product, WatchedAdsCount& ads, DateTime now);

RewardSource ToRewardSource(PurchaseRoute route);
// Logs a purchase that was free.
void LogFreePurchase(PurchaseRoute route, const StoreProductData& product);

} // namespace critters

#pragma once

#include "game/rules/RewardSource.h"
#include "game/store/StorePurchaseData.h"

struct StoreProductData;

// How a product is obtained. When several routes are open, the first of this list is taken.
enum class PurchaseRoute : std::uint8_t { Gift, FreeClaim, Advertisement, Currency };

// The store service and its backend both ask here, so that one never charges for what the other gives away. The counter
// is that of the product's placement, null when there is none yet. Whatever falls due does so at its exact moment.
PurchaseRoute ChoosePurchaseRoute(
	const StoreProductData& product, const StorePurchaseData& purchase, const WatchedAdsCount* ads, DateTime now);

// Whether the placement's limit leaves room for one more advertisement.
bool CanCountAdvertisement(const StoreProductData& product, const WatchedAdsCount* ads, DateTime now);
// The first one after an interval has ended begins the next interval.
void CountAdvertisement(const StoreProductData& product, WatchedAdsCount& ads, DateTime now);

RewardSource ToRewardSource(PurchaseRoute route);
// The breadcrumb of a purchase that cost nothing.
void LogFreePurchase(PurchaseRoute route, const StoreProductData& product);

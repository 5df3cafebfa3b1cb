#pragma once

#include "velmora/base/time/DateTime.h"

#include <optional>

namespace velmora {
class Members;
}

namespace critters {

// How often and when the player obtained a product, by any route; part of the save. It is created when the player
// first sees the product, which also starts the product's lifetime.
struct StorePurchaseData {
	std::uint32_t purchaseCount = 0;
	DateTime creationDate;
	std::optional<DateTime> lastPurchase;
	std::optional<DateTime> lastFreeClaim;

	void List(Members& m);
};

// The advertisements watched for one placement; part of the save and shared by all of its products.
struct WatchedAdsCount {
	std::int32_t watched = 0; // in the current interval
	DateTime firstWatchedAt;  // the start of the interval

	void List(Members& m);
};

} // namespace critters

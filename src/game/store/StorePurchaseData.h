#pragma once

#include "base/time/DateTime.h"

#include <optional>

class Members;

// How often and when a product was taken, by any route; kept in the save. It is made when the player first sees the
// product, and the product's lifetime counts from then.
struct StorePurchaseData {
	std::uint32_t purchaseCount = 0;
	DateTime creationDate;
	std::optional<DateTime> lastPurchase;
	std::optional<DateTime> lastFreeClaim;

	void List(Members& m);
};

// The advertisements watched for one placement; kept in the save and shared by all products there.
struct WatchedAdsCount {
	std::int32_t watched = 0; // in the current window
	DateTime firstWatchedAt;  // begins the window

	void List(Members& m);
};

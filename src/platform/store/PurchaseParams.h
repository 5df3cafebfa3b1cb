#pragma once

#include "base/collections/OrderedMap.h"

#include <string>

namespace Velmora {

// Where in the game a purchase began. Any other text will do as well.
namespace AnalyticsPlacement {
inline constexpr char StoreListing[] = "StoreListing";
inline constexpr char PiggyBank[] = "PiggyBank";
inline constexpr char PopupPersonalOffer[] = "PopupPersonalOffer";
inline constexpr char PopupRollingOffer[] = "PopupRollingOffer";
inline constexpr char OptimisticPurchaseCharging[] = "OptimisticPurchaseCharging";
inline constexpr char AdapterCurrencyConversion[] = "AdapterCurrencyConversion";
} // namespace AnalyticsPlacement

struct PurchaseParams {
	std::string productId;
	std::string analyticsPlacement{};
	OrderedMap<std::string, std::string> customMetadata{}; // kept with the purchase at the service
};

} // namespace Velmora

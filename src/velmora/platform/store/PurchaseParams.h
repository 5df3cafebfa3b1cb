#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace velmora {

// Predefined values for the place in the game where a purchase was started. Other texts are allowed.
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
	OrderedMap<std::string, std::string> customMetadata{}; // stored with the purchase by the service
};

} // namespace velmora

#pragma once

#include "velmora/platform/economy/EconomyAnalytics.h"
#include "velmora/platform/store/Catalog.h"

namespace velmora {

// Sends analytics events about catalogue updates and the steps of each purchase.
class StoreAnalyticsSender : public EconomyAnalytics {
public:
	// Common data of all events of a purchase.
	struct Purchase {
		std::string purchaseId;
		std::string productId;
		std::string placement;
	};

	using EconomyAnalytics::EconomyAnalytics;
	void StoreContentUpdated(const Catalog::StoreContent& storeContent) const;
	void BuyProductAttempted(const Purchase& purchase) const;
	void BuyProductFailed(const Purchase& purchase, const std::string& reason) const;
	void BuyProductSucceeded(const Purchase& purchase, bool convertedCurrencies) const;
	// Only the first currency of the cost is reported, since the event has no room for more.
	void PurchaseInfo(const Purchase& purchase, const Catalog::Content& content, const CurrencyMap& currencyCost) const;
};

} // namespace velmora

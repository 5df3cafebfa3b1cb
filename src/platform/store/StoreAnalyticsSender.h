#pragma once

#include "platform/economy/EconomyAnalytics.h"
#include "platform/store/Catalog.h"

namespace Velmora {

// Reports new catalogues and the steps of each purchase as analytics messages.
class StoreAnalyticsSender : public EconomyAnalytics {
public:
	// What all messages of one purchase share.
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
	// The message has room for the first currency of the cost only.
	void PurchaseInfo(const Purchase& purchase, const Catalog::Content& content, const CurrencyMap& currencyCost) const;
};

} // namespace Velmora

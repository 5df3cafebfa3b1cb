#pragma once

#include "velmora/platform/economy/CurrencyAdapters.h"
#include "velmora/platform/economy/EconomyAnalytics.h"

namespace velmora {

// Sends analytics events about changes of the balance.
class WalletAnalyticsSender : public EconomyAnalytics {
public:
	struct Movement {
		std::string currency;
		std::int64_t amount = 0;
		std::int64_t balance = 0;
	};

	using EconomyAnalytics::EconomyAnalytics;
	void EarnCurrency(const Movement& earned, const std::string& reason) const;
	void SpendCurrency(const Movement& spent, const std::string& reason) const;
	void ConvertCurrency(const Movement& source, const Movement& destination, const std::string& reason) const;
	void CurrenciesBalance(const CurrencyMap& currencies) const;
};

} // namespace velmora

#pragma once

#include "base/time/DateTime.h"
#include "game/wallet/ItemType.h"

class Economy;
class IVariationAnalytics;
class IWallet;

// The arithmetic of a wallet. Some currencies refill up to a limit, one unit per period; whoever reads or changes one
// first gets the units that are due, so reading writes.
class WalletUseCase {
public:
	// Without analytics nothing is reported.
	WalletUseCase(const Economy& economy, IWallet& wallet, IVariationAnalytics* analytics)
		: economy(economy), wallet(wallet), analytics(analytics) {}

	std::int64_t GetCurrencyAmount(ItemType currencyType);
	// The amount then held.
	std::int64_t Add(ItemType currencyType, std::int64_t amount);
	// False, and nothing changes, when less is held.
	bool ConsumeCurrency(ItemType currencyType, std::int64_t amount);

	void ClaimFreeCurrencies();
	void ClaimFreeCurrency(ItemType currencyType);
	DateTime GetLastClaimedTime(ItemType currency) const;

private:
	const Economy& economy;
	IWallet& wallet;
	IVariationAnalytics* const analytics;
};

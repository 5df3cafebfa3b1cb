#pragma once

#include "game/wallet/ItemType.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

class Economy;
class IVariationAnalytics;
class IWallet;

// The rules of a wallet. Some currencies refill over time, one unit per period up to a limit. There is no timer: the
// units that are due are added whenever the amount is read or changed, so reading may write.
class WalletUseCase {
public:
	// Analytics are optional.
	WalletUseCase(const Economy& economy, IWallet& wallet, IVariationAnalytics* analytics)
		: economy(economy), wallet(wallet), analytics(analytics) {}

	std::int64_t GetCurrencyAmount(ItemType currencyType);
	// Returns the new amount.
	std::int64_t Add(ItemType currencyType, std::int64_t amount);
	// Returns false and changes nothing when the wallet holds less.
	bool ConsumeCurrency(ItemType currencyType, std::int64_t amount);

	void ClaimFreeCurrencies();
	void ClaimFreeCurrency(ItemType currencyType);
	DateTime GetLastClaimedTime(ItemType currency) const;

private:
	const Economy& economy;
	IWallet& wallet;
	IVariationAnalytics* const analytics;
};

} // namespace critters

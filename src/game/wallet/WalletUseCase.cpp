/*
 * Applies the refill rules on top of a wallet that only stores amounts and claim times. Reading,
 * adding and consuming all first pass through ClaimFreeCurrency, which turns elapsed time into
 * units, so they work with an up-to-date amount.
 */
#include "game/wallet/WalletUseCase.h"

#include "game/analytics/IVariationAnalytics.h"
#include "game/data/Economy.h"
#include "game/rules/AppDateTime.h"
#include "game/wallet/IWallet.h"

#include <algorithm>

namespace critters {

std::int64_t WalletUseCase::GetCurrencyAmount(ItemType currencyType) {
	ClaimFreeCurrency(currencyType);
	return wallet.GetCurrencyAmount(currencyType);
}

std::int64_t WalletUseCase::Add(ItemType currencyType, std::int64_t amount) {
	// Claims first, since the added amount could use up the room below the limit and units already
	// due would be lost.
	ClaimFreeCurrency(currencyType);
	wallet.AddCurrency(currencyType, amount);
	return wallet.GetCurrencyAmount(currencyType);
}

bool WalletUseCase::ConsumeCurrency(ItemType currencyType, std::int64_t amount) {
	const std::int64_t held = GetCurrencyAmount(currencyType);
	if (held < amount) return false;
	// The refill period starts when the amount drops below the limit.
	const std::int64_t limit = economy.GetFreeCurrencyLimit(currencyType);
	// With a limit of 5, going from 5 to 4 restarts the period now; going from 4 to 3 keeps the
	// running one, and 7 to 6 needs none.
	if (held >= limit && held - amount < limit) wallet.SetLastClaimedTime(currencyType, AppDateTime::UtcNow());
	wallet.ConsumeCurrency(currencyType, amount);
	return true;
}

void WalletUseCase::ClaimFreeCurrencies() {
	for (const ItemType type : GetAllItemTypes()) ClaimFreeCurrency(type);
}

void WalletUseCase::ClaimFreeCurrency(ItemType currencyType) {
	const std::int64_t limit = economy.GetFreeCurrencyLimit(currencyType);
	const std::int64_t period = economy.GetFreeCurrencyRate(currencyType) * TimeSpan::TicksPerSecond;
	if (limit < 1 || period == 0) return;
	const std::int64_t room = limit - wallet.GetCurrencyAmount(currencyType);
	// An amount above the limit is kept, not cut down.
	if (room <= 0) return;
	const DateTime now = AppDateTime::UtcNow();
	const DateTime last = wallet.GetLastClaimedTime(currencyType);
	// More than a full period must have passed, so a difference of exactly one period gives nothing yet.
	const std::int64_t due = std::max<std::int64_t>((now - last).ticks() - 1, 0) / period;
	const std::int64_t claimed = std::min(due, room);
	if (claimed == 0) return;
	// A partial claim keeps the started period: with 60 s per unit, 150 s elapsed and room for 3,
	// it adds 2 and moves the time by 120 s, leaving 30 s counted. A full wallet has no use for
	// the rest.
	wallet.SetLastClaimedTime(currencyType, claimed == room ? now : last + TimeSpan(claimed * period));
	wallet.AddCurrency(currencyType, claimed);
	if (analytics) {
		analytics->SendPositiveCurrencyVariation(currencyType, claimed, RewardSource::FreeTimedCurrencyClaim, nullptr);
	}
}

DateTime WalletUseCase::GetLastClaimedTime(ItemType currency) const { return wallet.GetLastClaimedTime(currency); }

} // namespace critters

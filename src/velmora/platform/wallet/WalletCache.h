#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/wallet/CurrencyConversionChart.h"
#include "velmora/platform/wallet/WalletRecords.h"

#include <set>

namespace velmora {

EXCEPTION(NonExistingCurrencyException, Exception);
EXCEPTION(InvalidCurrencyAmountException, ArgumentException);

// A cache of the player's balance and the exchange rates. Responses of the service replace them completely; in between,
// amounts are added and removed locally. Throws for unknown currencies and negative amounts. Main thread only.
class WalletCache {
public:
	const WalletBalance& balance() const { return balance_; }
	void SetBalance(WalletBalance balance);
	const CurrencyConversionChart& conversions() const { return conversions_; }
	void SetConversions(CurrencyConversionChart conversions);
	// Raised after every change.
	IEventBinder<>& changed() { return changed_; }

	// Defines the game's currencies, and adds those missing in the balance. Does not raise `changed`.
	void SetCurrencies(const std::vector<WalletCurrency>& currencies);
	const std::set<std::string>& GetCurrencyTypes() const { return currencyTypes; }

	std::int64_t Currency(const std::string& type) const;
	bool CanSpendCurrency(const std::string& type, std::int64_t amount) const;
	bool IsInDebt(const std::string& type) const { return Currency(type) < 0; }

	// These three functions return false and change nothing if the balance is too low.
	bool SpendCurrency(const std::string& type, std::int64_t amount);
	bool ConvertTo(std::int64_t destinationAmount, const std::string& source, const std::string& destination);
	bool ConvertFrom(std::int64_t sourceAmount, const std::string& source, const std::string& destination);
	void EarnCurrency(const std::string& type, std::int64_t amount);
	// Throws the same exceptions as EarnCurrency, but changes nothing.
	void CheckEarning(const std::string& type, std::int64_t amount) const;

private:
	bool Exchange(const CurrencyAmount& spent, const CurrencyAmount& earned);

	WalletBalance balance_;
	std::set<std::string> currencyTypes;
	CurrencyConversionChart conversions_;
	BindableEvent<> changed_;
};

} // namespace velmora

#include "velmora/platform/wallet/WalletCache.h"

#include "velmora/base/text/Format.h"

namespace velmora {

void WalletCache::SetBalance(WalletBalance balance) {
	balance_ = std::move(balance);
	changed_.Trigger();
}

void WalletCache::SetConversions(CurrencyConversionChart conversions) {
	conversions_ = std::move(conversions);
	changed_.Trigger();
}

void WalletCache::SetCurrencies(const std::vector<WalletCurrency>& currencies) {
	currencyTypes.clear();
	for (const WalletCurrency& currency : currencies) {
		currencyTypes.insert(currency.type);
		balance_.currencies.TryAdd(currency.type, currency);
	}
}

std::int64_t WalletCache::Currency(const std::string& type) const {
	if (const WalletCurrency* currency = balance_.currencies.Find(type)) return currency->amount;
	throw NonExistingCurrencyException("Currency type " + type + " does not exist.");
}

bool WalletCache::CanSpendCurrency(const std::string& type, std::int64_t amount) const {
	if (amount < 0) throw InvalidCurrencyAmountException(Format("Currency amount {0} is invalid.", amount));
	return Currency(type) >= amount;
}

bool WalletCache::SpendCurrency(const std::string& type, std::int64_t amount) {
	const std::int64_t held = Currency(type);
	if (amount < 0) throw InvalidCurrencyAmountException("Cannot spend negative amount of currency");
	if (held < amount) return false;
	balance_.currencies.At(type).amount -= amount;
	changed_.Trigger();
	return true;
}

void WalletCache::CheckEarning(const std::string& type, std::int64_t amount) const {
	const std::int64_t held = Currency(type);
	if (amount < 0) throw InvalidCurrencyAmountException("Cannot earn negative amount of currency");
	if (held > INT64_MAX - amount)
		throw InvalidCurrencyAmountException(Format("Currency amount {0} is invalid.", amount));
}

void WalletCache::EarnCurrency(const std::string& type, std::int64_t amount) {
	CheckEarning(type, amount);
	balance_.currencies.At(type).amount += amount;
	changed_.Trigger();
}

bool WalletCache::ConvertTo(std::int64_t destinationAmount, const std::string& source, const std::string& destination) {
	const std::int64_t price = conversions_.GetPriceForAmount(source, destination, destinationAmount);
	return Exchange({price, source}, {destinationAmount, destination});
}

bool WalletCache::ConvertFrom(std::int64_t sourceAmount, const std::string& source, const std::string& destination) {
	const std::int64_t result = conversions_.GetConversionResult(source, destination, sourceAmount);
	return Exchange({sourceAmount, source}, {result, destination});
}

bool WalletCache::Exchange(const CurrencyAmount& spent, const CurrencyAmount& earned) {
	CheckEarning(earned.type, earned.amount);
	if (!SpendCurrency(spent.type, spent.amount)) return false;
	EarnCurrency(earned.type, earned.amount);
	return true;
}

} // namespace velmora

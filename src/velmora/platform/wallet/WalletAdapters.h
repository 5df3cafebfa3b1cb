#pragma once

#include "velmora/platform/wallet/WalletProvider.h"

namespace velmora {

// Pays for store purchases from the cached balance. The service charges the price when the store notifies it of the
// purchase.
class CurrencyCharger : public ICharger {
public:
	explicit CurrencyCharger(std::shared_ptr<WalletProvider> wallet) : wallet(std::move(wallet)) {}
	bool SpendCurrencies(const CurrencyMap& currencies, const std::string& reason) override;
	bool HasEnoughCurrency(const CurrencyMap& currencies) const override;

private:
	std::shared_ptr<WalletProvider> wallet;
};

// Obtains missing currencies by converting a given source currency on the service. Without a source currency, there are
// no conversions.
class CurrencyConverter : public Owned, public ICurrencyConverter {
public:
	explicit CurrencyConverter(std::shared_ptr<WalletProvider> wallet, std::string currencyConversionSource = {})
		: wallet(std::move(wallet)), source(std::move(currencyConversionSource)) {}

	bool ExistsConversionsTo(const std::vector<std::string>& currencies) const override;
	CurrencyMap MissingCurrencies(const CurrencyMap& expectedCurrencies) const override;
	std::vector<ConversionPair> GetConversionPairs(const CurrencyMap& amounts) const override;
	CurrencyMap GetConversionCosts(const CurrencyMap& amounts) const override;
	void ConvertCurrencies(const std::vector<ConversionPair>& currenciesToBeConverted, std::function<void()> onSuccess,
		std::function<void()> onFailure) override;

private:
	Task<> ConvertAll(std::vector<ConversionPair> pairs, Callback<> onSuccess, Callback<> onFailure);

	std::shared_ptr<WalletProvider> wallet;
	std::string source;
};

// Adds currencies to the cached balance and reports them to analytics. Throws when a currency is invalid; those before
// it remain added.
class CurrencyGiver {
public:
	explicit CurrencyGiver(std::shared_ptr<WalletProvider> wallet) : wallet(std::move(wallet)) {}
	void Give(const std::vector<CurrencyAmount>& currencies) { Give({}, currencies); }
	void Give(const std::string& kind, const std::vector<CurrencyAmount>& currencies);

private:
	std::shared_ptr<WalletProvider> wallet;
};

} // namespace velmora

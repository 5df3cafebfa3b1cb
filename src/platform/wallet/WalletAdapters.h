#pragma once

#include "platform/wallet/WalletProvider.h"

namespace Velmora {

// Pays the store's prices from the cache. The service charges when the store tells it of the purchase.
class CurrencyCharger : public ICharger {
public:
	explicit CurrencyCharger(std::shared_ptr<WalletProvider> wallet) : wallet(std::move(wallet)) {}
	bool SpendCurrencies(const CurrencyMap& currencies, const std::string& reason) override;
	bool HasEnoughCurrency(const CurrencyMap& currencies) const override;

private:
	std::shared_ptr<WalletProvider> wallet;
};

// Gets what a price lacks by converting one source currency at the service. Without a source it offers no conversion.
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

// Grants currencies in the cache and reports them. One that the cache refuses throws; those before it stay given.
class CurrencyGiver {
public:
	explicit CurrencyGiver(std::shared_ptr<WalletProvider> wallet) : wallet(std::move(wallet)) {}
	void Give(const std::vector<CurrencyAmount>& currencies) { Give({}, currencies); }
	void Give(const std::string& kind, const std::vector<CurrencyAmount>& currencies);

private:
	std::shared_ptr<WalletProvider> wallet;
};

} // namespace Velmora

#include "velmora/platform/store/NullAdapters.h"

namespace velmora {

namespace {

class NullCharger : public ICharger {
public:
	explicit NullCharger(std::shared_ptr<IPlatformLogger> logger) : logger(std::move(logger)) {}
	bool HasEnoughCurrency(const CurrencyMap&) const override { return true; }
	bool SpendCurrencies(const CurrencyMap& currencies, const std::string&) override {
		for (const auto& [type, amount] : currencies)
			logger->LogInfo("[Store] NullCharger: spending currency {0} (amount: {1})", {}, {type, amount});
		return true;
	}

private:
	std::shared_ptr<IPlatformLogger> logger;
};

class NullContentGiver : public IContentGiver {
public:
	explicit NullContentGiver(std::shared_ptr<IPlatformLogger> logger) : logger(std::move(logger)) {}
	void Give(const Catalog::Content& content) override {
		const auto ids = content.identification.value_or(Catalog::ContentIdentification());
		logger->LogInfo("[Store] NullContentGiver: delivering content to player for order ID " + ids.orderIdentifier +
			" and transaction ID " + ids.transactionIdentifier + "... (dummy)");
		for (const auto& item : content.items)
			logger->LogInfo("[Store] NullContentGiver: Giving item " + item.itemInfoId);
		for (const auto& [type, amount] : content.currencies)
			logger->LogInfo("[Store] NullContentGiver: Giving currency {0} (amount: {1})", {}, {type, amount});
	}

private:
	std::shared_ptr<IPlatformLogger> logger;
};

class NullCurrencyConverter : public ICurrencyConverter {
public:
	bool ExistsConversionsTo(const std::vector<std::string>&) const override { return false; }
	CurrencyMap MissingCurrencies(const CurrencyMap&) const override { return {}; }
	std::vector<ConversionPair> GetConversionPairs(const CurrencyMap&) const override { return {}; }
	CurrencyMap GetConversionCosts(const CurrencyMap&) const override { return {}; }
	void ConvertCurrencies(const std::vector<ConversionPair>&, Callback<> onSuccess, Callback<>) override {
		Answer(onSuccess);
	}
};

class NullConversionConfirmationHook : public IConversionConfirmationHook {
public:
	void ConversionConfirmationHook(const std::vector<ConversionPair>&, Callback<>, Callback<> reject) override {
		Answer(reject);
	}
};

} // namespace

StoreOptions WithNullAdapters(StoreOptions options, const std::shared_ptr<IPlatformLogger>& logger) {
	if (!options.charger) options.charger = std::make_shared<NullCharger>(logger);
	if (!options.contentGiver) options.contentGiver = std::make_shared<NullContentGiver>(logger);
	if (!options.currencyConverter) options.currencyConverter = std::make_shared<NullCurrencyConverter>();
	if (!options.conversionConfirmationHook)
		options.conversionConfirmationHook = std::make_shared<NullConversionConfirmationHook>();
	return options;
}

} // namespace velmora

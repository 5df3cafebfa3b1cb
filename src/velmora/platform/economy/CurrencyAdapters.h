#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/platform/economy/ConversionPair.h"

#include <functional>
#include <vector>

namespace velmora {

// Amounts by currency type, in insertion order.
using CurrencyMap = OrderedMap<std::string, std::int64_t>;

// Pays for purchases in the store. The wallet service provides one; games with their own wallet implement it.
class ICharger {
public:
	virtual ~ICharger() = default;
	// Spends all of the amounts, or nothing and returns false.
	virtual bool SpendCurrencies(const CurrencyMap& currencies, const std::string& reason) = 0;
	virtual bool HasEnoughCurrency(const CurrencyMap& currencies) const = 0;
};

// Lets the store convert currencies that the player has into those that a purchase lacks.
class ICurrencyConverter {
public:
	virtual ~ICurrencyConverter() = default;
	virtual bool ExistsConversionsTo(const std::vector<std::string>& currencies) const = 0;
	// The missing amount of each currency. Currencies of which the player has enough are left out.
	virtual CurrencyMap MissingCurrencies(const CurrencyMap& expectedCurrencies) const = 0;
	virtual std::vector<ConversionPair> GetConversionPairs(const CurrencyMap& amounts) const = 0;
	// The costs by the currency to be spent.
	virtual CurrencyMap GetConversionCosts(const CurrencyMap& amounts) const = 0;
	// Calls exactly one of the callbacks. If a conversion fails, earlier ones are not undone.
	virtual void ConvertCurrencies(const std::vector<ConversionPair>& currenciesToBeConverted,
		std::function<void()> onSuccess, std::function<void()> onFailure) = 0;
};

} // namespace velmora

#pragma once

#include "base/collections/OrderedMap.h"
#include "platform/economy/ConversionPair.h"

#include <functional>
#include <vector>

namespace Velmora {

// Amounts by currency type, in the order in which they were named.
using CurrencyMap = OrderedMap<std::string, std::int64_t>;

// How the store pays. The wallet service has one; a game with a wallet of its own writes one.
class ICharger {
public:
	virtual ~ICharger() = default;
	// All of it or nothing.
	virtual bool SpendCurrencies(const CurrencyMap& currencies, const std::string& reason) = 0;
	virtual bool HasEnoughCurrency(const CurrencyMap& currencies) const = 0;
};

// How the store gets a currency that the player lacks from one that they have.
class ICurrencyConverter {
public:
	virtual ~ICurrencyConverter() = default;
	virtual bool ExistsConversionsTo(const std::vector<std::string>& currencies) const = 0;
	// How much is lacking of each; what the player has enough of is absent.
	virtual CurrencyMap MissingCurrencies(const CurrencyMap& expectedCurrencies) const = 0;
	virtual std::vector<ConversionPair> GetConversionPairs(const CurrencyMap& amounts) const = 0;
	// By the currency that is spent.
	virtual CurrencyMap GetConversionCosts(const CurrencyMap& amounts) const = 0;
	// Calls one of the two, once. Conversions that went through before a failure stay.
	virtual void ConvertCurrencies(const std::vector<ConversionPair>& currenciesToBeConverted,
		std::function<void()> onSuccess, std::function<void()> onFailure) = 0;
};

} // namespace Velmora

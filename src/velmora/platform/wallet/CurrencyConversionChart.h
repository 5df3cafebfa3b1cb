#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Members.h"

namespace velmora {

EXCEPTION(CurrencyConversionException, Exception);

struct CurrencyConversionRate {
	std::string sourceCurrency;
	std::string destinationCurrency;
	float ratio = 0; // units of the destination currency per unit of the source currency

	void List(Members& m) { m("from", sourceCurrency)("to", destinationCurrency)("ratio", ratio); }
};

// Exchange rates between currencies, and calculations with them. Each rate can also be used in reverse; if a pair has
// several rates, the first applies. As on the service, reverse rates have single precision and results are rounded up:
// at 100 gold per gem, 5 gems cost 501 gold.
class CurrencyConversionChart {
public:
	using Rates = OrderedMap<std::string, std::vector<CurrencyConversionRate>>;

	CurrencyConversionChart() = default;
	explicit CurrencyConversionChart(const std::vector<CurrencyConversionRate>& rates);

	// Rates by source currency.
	const Rates& rates() const { return rates_; }
	bool CanConvertCurrency(const std::string& source, const std::string& destination) const;

	// The following functions throw CurrencyConversionException if there is no rate, and OverflowException if the
	// result exceeds 64 bits.
	double GetConversionRate(const std::string& source, const std::string& destination) const;
	// The amount of the source currency needed to get destinationAmount.
	std::int64_t GetPriceForAmount(
		const std::string& source, const std::string& destination, std::int64_t destinationAmount) const;
	// The amount of the destination currency obtained for sourceAmount.
	std::int64_t GetConversionResult(
		const std::string& source, const std::string& destination, std::int64_t sourceAmount) const;

private:
	const CurrencyConversionRate* FindRate(const std::string& source, const std::string& destination) const;

	Rates rates_;
};

} // namespace velmora

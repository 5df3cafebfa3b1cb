#pragma once

#include "base/Exception.h"
#include "base/collections/OrderedMap.h"
#include "base/records/Members.h"

namespace Velmora {

EXCEPTION(CurrencyConversionException, Exception);

struct CurrencyConversionRate {
	std::string sourceCurrency;
	std::string destinationCurrency;
	float ratio = 0; // units of the destination for one of the source

	void List(Members& m) { m("from", sourceCurrency)("to", destinationCurrency)("ratio", ratio); }
};

// The exchange rates between currencies, and the arithmetic on them. Every rate also stands reversed, and the first
// rate of a pair holds. Reverse rates are single precision and results round up, as at the service: with 100 gold to
// the gem, 5 gems cost 501 gold.
class CurrencyConversionChart {
public:
	using Rates = OrderedMap<std::string, std::vector<CurrencyConversionRate>>;

	CurrencyConversionChart() = default;
	explicit CurrencyConversionChart(const std::vector<CurrencyConversionRate>& rates);

	// By source currency.
	const Rates& rates() const { return rates_; }
	bool CanConvertCurrency(const std::string& source, const std::string& destination) const;

	// These throw CurrencyConversionException for a pair without a rate, OverflowException for a result beyond 64 bits.
	double GetConversionRate(const std::string& source, const std::string& destination) const;
	// What so much of the destination costs.
	std::int64_t GetPriceForAmount(
		const std::string& source, const std::string& destination, std::int64_t destinationAmount) const;
	// What so much of the source yields.
	std::int64_t GetConversionResult(
		const std::string& source, const std::string& destination, std::int64_t sourceAmount) const;

private:
	const CurrencyConversionRate* FindRate(const std::string& source, const std::string& destination) const;

	Rates rates_;
};

} // namespace Velmora

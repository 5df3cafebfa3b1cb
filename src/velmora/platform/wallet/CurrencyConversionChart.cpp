/*
 * Converts amounts between currencies with the given rates and their computed reverses. The
 * constructor files both directions under their source currency, and the other methods find them
 * through FindRate. Rates are not chained: A to B and B to C do not allow A to C.
 */
#include "velmora/platform/wallet/CurrencyConversionChart.h"

#include <cmath>

namespace velmora {

CurrencyConversionChart::CurrencyConversionChart(const std::vector<CurrencyConversionRate>& rates) {
	for (const CurrencyConversionRate& rate : rates) {
		auto& ofSource = rates_[rate.sourceCurrency];
		// A currency therefore has no rate to itself, and CanConvertCurrency returns false for
		// such a pair.
		if (rate.sourceCurrency == rate.destinationCurrency) continue;
		ofSource.push_back(rate);
		auto& ofDestination = rates_[rate.destinationCurrency];
		// Skips the infinite reverse of a zero rate, which would make the currency free.
		if (const float reverse = 1 / rate.ratio; std::isfinite(reverse))
			ofDestination.push_back({rate.destinationCurrency, rate.sourceCurrency, reverse});
	}
}

const CurrencyConversionRate* CurrencyConversionChart::FindRate(
	const std::string& source, const std::string& destination) const {
	const auto* ofSource = rates_.Find(source);
	if (!ofSource) return nullptr;
	// The first match wins, so an earlier rate, even a computed reverse, hides later ones for the
	// same pair. Zero rates are passed over, since GetPriceForAmount divides by the rate.
	const auto found = std::ranges::find_if(
		*ofSource, [&](const auto& rate) { return rate.destinationCurrency == destination && rate.ratio != 0; });
	return found == ofSource->end() ? nullptr : &*found;
}

bool CurrencyConversionChart::CanConvertCurrency(const std::string& source, const std::string& destination) const {
	return FindRate(source, destination) != nullptr;
}

double CurrencyConversionChart::GetConversionRate(const std::string& source, const std::string& destination) const {
	if (const auto* rate = FindRate(source, destination)) return rate->ratio;
	throw CurrencyConversionException(
		"Cannot convert from currency '" + source + "' to currency '" + destination + "'");
}

std::int64_t CurrencyConversionChart::GetPriceForAmount(
	const std::string& source, const std::string& destination, std::int64_t destinationAmount) const {
	// Rounds up, so that a fraction is not given away: 10 units at a rate of 3 cost 4.
	const double price = std::ceil(static_cast<double>(destinationAmount) / GetConversionRate(source, destination));
	// Written as a negation to reject NaN too. 2^63 itself no longer fits the result type.
	if (!(price >= -0x1p63 && price < 0x1p63)) throw OverflowException("The converted amount is too large");
	return static_cast<std::int64_t>(price);
}

std::int64_t CurrencyConversionChart::GetConversionResult(
	const std::string& source, const std::string& destination, std::int64_t sourceAmount) const {
	// Called only to throw if this direction has no rate. The amount then comes from the reverse:
	// at a rate of 4, 10 units give 10 / 0.25 = 40. Fractions are rounded up here as well.
	GetConversionRate(source, destination);
	return GetPriceForAmount(destination, source, sourceAmount);
}

} // namespace velmora

/*
 * Shortens amounts with integer division before any formatting, so that digits are cut off and not
 * rounded up. ToCurrencyString writes values up to 9999 in full, uses K up to 999,999 and M above.
 */
#include "game/wallet/AmountText.h"

#include "velmora/base/text/Format.h"

namespace critters {

namespace {

// Formats hundredths as 1.23, 1.2 or 1.
std::string ShortFraction(std::int64_t hundredths) {
	const std::string_view form = hundredths % 100 == 0 ? "0" : hundredths % 10 == 0 ? "0.0" : "0.00";
	return ToText(static_cast<double>(hundredths) / 100, form, Culture::Player);
}

std::int64_t DivideDown(std::int64_t value, std::int64_t divisor) {
	// Division in C++ truncates towards zero, so a negative remainder needs one less: -150 by 100
	// gives -2. The divisor must be positive.
	return value / divisor - (value % divisor < 0 ? 1 : 0);
}

} // namespace

std::string ToCurrencyString(std::int64_t value) {
	if (value > 999'999) return ToMCurrencyString(value);
	return value > 9999 ? ToKCurrencyString(value) : ToText(value);
}

// Thousands get at most one decimal: 12,345 becomes 123, then 1230 hundredths, shown as 12.3K.
std::string ToKCurrencyString(std::int64_t value) { return ShortFraction(DivideDown(value, 100) * 10) + "K"; }

std::string ToMCurrencyString(std::int64_t value) { return ShortFraction(DivideDown(value, 10'000)) + "M"; }

std::string ToGroupedString(std::int64_t value) { return ToText(value, "N0", Culture::Player); }

} // namespace critters

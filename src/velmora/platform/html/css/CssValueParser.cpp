/*
 * Converts the text of CSS lengths, numbers and colours. A length is split into a number and a
 * two-letter unit, and the result is the number times the factor of the unit; percentages bypass
 * the factor. A colour is read as hex digits, as components or as a name, depending on its form,
 * which yields a colour together with a validity flag. TryGetColor obeys that flag, whereas
 * GetActualColor ignores it and passes on the fallback colour.
 */
#include "velmora/platform/html/css/CssValueParser.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/platform/html/css/CssLength.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/text/Scan.h"

#include <array>

namespace velmora::Html {

namespace {

// These single-precision factors must not change, since existing pages depend on them.
constexpr float PixelsPerPoint = 96.f / 72;
constexpr float PixelsPerMillimeter = 3.7795276641845703f;
constexpr float PixelsPerCentimeter = 37.7952766418457f;
// The inverse of PixelsPerPoint: 72 / 96.
constexpr double PointsPerPixel = 0.75;

// The colour matters even if isValid is false, since it is then the fallback that GetActualColor
// returns.
struct ColorReading {
	RColor color;
	bool isValid = false;
};

ColorReading ReadHexColor(std::string_view digits) {
	if (digits.size() != 3 && digits.size() != 6) return {};
	// Starts with the opaque alpha, which the digits shift into the top byte. "1af" gives 0xFF11,
	// 0xFF11AA and finally 0xFF11AAFF, because multiplying by 0x11 doubles a digit. Six digits
	// shift by four bits each and also end up 24 bits further.
	std::uint32_t value = 0xFF;
	for (const char digit : digits) {
		if (!IsDigit(digit, true)) return {};
		const auto nibble = static_cast<std::uint32_t>(ToDigit(digit, true));
		value = digits.size() == 3 ? value << 8 | nibble * 0x11 : value << 4 | nibble;
	}
	return {{value}, true};
}

// A component consists of digits and one separator character of any kind. So an alpha of "0.5" is read as 0.
ColorReading ReadComponents(std::string_view text, std::size_t count) {
	constexpr int outOfRange = 256;
	// Red, green, blue and alpha. The alpha stays opaque when only three components are read.
	std::array components{0, 0, 0, 255};
	for (std::size_t index = 0; index < count; ++index) {
		text = Slice(text, text.find_first_not_of(Spaces));
		std::size_t length = 0;
		int value = 0;
		for (; length < text.size() && IsDigit(text[length]); ++length) {
			// Capping after each digit prevents an overflow, however long the number is. A value
			// above 255 ends up as exactly 256: 300 goes through 3 and 30 to 256, and further
			// digits keep it there.
			value = std::min(value * 10 + ToDigit(text[length]), outOfRange);
		}
		// A missing component, as in "rgb(10,,20)", makes the whole text malformed.
		if (length == 0) return {};
		components[index] = value;
		text = Slice(text, length + 1);
	}
	if (std::ranges::max(components) == outOfRange) return {RColor::Black};
	return {RColor::FromArgb(components[3], components[0], components[1], components[2]), true};
}

ColorReading ReadColor(std::string_view text, RAdapter* adapter) {
	if (text.size() > 1 && text.starts_with('#')) return ReadHexColor(text.substr(1));
	// "rgb(0,0,0)" and "rgba(0,0,0,0)" are too short and therefore not recognized.
	if (text.ends_with(')')) {
		if (text.size() > 10 && StartsWithIgnoreCase(text, "rgb(")) return ReadComponents(text.substr(4), 3);
		if (text.size() > 13 && StartsWithIgnoreCase(text, "rgba(")) return ReadComponents(text.substr(5), 4);
	}
	if (text.empty() || !adapter) return {RColor::Black};
	try {
		const RColor named = adapter->GetColor(text);
		// A name that the adapter maps to an invisible colour counts as invalid, but
		// GetActualColor still returns that colour.
		return {named, named.isVisible()};
	} catch (const std::exception&) {
		return {RColor::Black};
	}
}

} // namespace

double CssValueParser::ParseLength(std::string_view length, const LengthContext& context) const {
	if (length.empty() || length == "0") return 0;
	// Must come before the unit is handled, since otherwise the factor of the default unit would
	// be applied to the percentage as well.
	if (length.ends_with('%')) return ParseNumber(length, context.hundredPercent);
	const std::string_view unit = GetUnit(length);
	length.remove_suffix(unit.size());
	// For example, "12pt" gives 96 / 72 * 12 = 16 pixels.
	return FactorOf(unit.empty() ? context.defaultUnit : unit, context) * ParseNumber(length, context.hundredPercent);
}

double CssValueParser::FactorOf(std::string_view unit, const LengthContext& context) const {
	// This is an integer division, so "100vw" on a canvas of 1080 is 1000 pixels, not 1080.
	if (unit == "vw") return canvas.width / 100;
	if (unit == "vh") return canvas.height / 100;
	switch (CssLength::UnitOf(unit)) {
	// Each flag affects a single unit: with fontAdjust "10px" becomes 7.5, and with returnPoints
	// "18pt" stays 18.
	case CssUnit::Pixels: return context.fontAdjust ? PointsPerPixel : 1;
	case CssUnit::Points: return context.returnPoints ? 1 : PixelsPerPoint;
	case CssUnit::Ems: return context.em;
	case CssUnit::Ex: return context.em / 2;
	case CssUnit::Inches: return 96;
	case CssUnit::Picas: return 16;
	case CssUnit::Milimeters: return PixelsPerMillimeter;
	case CssUnit::Centimeters: return PixelsPerCentimeter;
	case CssUnit::None: break;
	}
	return 0;
}

double CssValueParser::ParseNumber(std::string_view number, double hundredPercent) {
	if (!number.ends_with('%')) return ParseDecimal(number).value_or(0);
	number.remove_suffix(1);
	return ParseDecimal(number).value_or(0) / 100 * hundredPercent;
}

double CssValueParser::ParseBareNumber(std::string_view length) {
	length.remove_suffix(GetUnit(length).size());
	return ParseNumber(length, 1);
}

std::string_view CssValueParser::GetUnit(std::string_view length) {
	// A number and a unit need at least three characters, so "px" alone has no unit.
	if (length.size() < 3) return {};
	const std::string_view unit = length.substr(length.size() - 2);
	return CssLength::UnitOf(unit) != CssUnit::None || unit == "vw" || unit == "vh" ? unit : "";
}

bool CssValueParser::IsValidLength(std::string_view value) {
	if (value.size() < 2) return false;
	value.remove_suffix(value.ends_with('%') ? 1 : 2);
	double withExponent = 0;
	// Text that ParseDecimal rejects gets a second chance with TryParse, but must then give a
	// finite number.
	return ParseDecimal(value) || (TryParse(value, withExponent) && std::isfinite(withExponent));
}

// Signs and exponents are rejected, so "1.5" passes but "-1" and "1e3" do not.
bool CssValueParser::IsFloat(std::string_view text) {
	return !text.empty() && text.find_first_not_of("0123456789.") == NotFound && std::ranges::count(text, '.') <= 1;
}

std::optional<RColor> CssValueParser::TryGetColor(std::string_view text) const {
	const ColorReading reading = ReadColor(text, adapter_);
	return reading.isValid ? std::optional(reading.color) : std::nullopt;
}

RColor CssValueParser::GetActualColor(std::string_view text) const { return ReadColor(text, adapter_).color; }

} // namespace velmora::Html

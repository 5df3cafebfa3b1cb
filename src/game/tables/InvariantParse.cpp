/*
 * Turns the text of a table cell into a number in two stages. PlainNumber first rewrites the text
 * into a plain form with an optional leading minus, digits and at most one point. Read then parses
 * that form in a wide type, checks the range of the requested type and narrows it. A failure at
 * either stage ends in the same warning and a result of 0, so callers cannot tell it from a real
 * 0.
 */
#include "game/tables/InvariantParse.h"

#include "game/logging/AppLogger.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

#include <limits>
#include <optional>

namespace critters {

namespace {

bool IsSign(char letter) { return letter == '-' || letter == '+'; }

// Normalizes a number: the sign comes first, followed by digits only. Empty if the text is not a number.
std::optional<std::string> PlainNumber(std::string_view text) {
	text = Trim(text);
	if (text.empty()) return std::nullopt;
	char sign = '+';
	// Only one sign is removed: "5-" becomes -5, but "-5-" fails in the loop below. Spaces are
	// trimmed before a trailing sign but not after a leading one, so "5 -" is valid and "- 5" is
	// not.
	if (IsSign(text.front())) {
		sign = text.front();
		text.remove_prefix(1);
	} else if (IsSign(text.back())) {
		sign = text.back();
		text = Trim(text.substr(0, text.size() - 1));
	}
	std::string number = sign == '-' ? "-" : "";
	bool hasPoint = false;
	bool hasDigits = false;
	for (const char letter : text) {
		const bool isDigit = letter >= '0' && letter <= '9';
		// A comma is skipped only after a digit and before the point: "1,234.5" becomes "1234.5",
		// while ",5" and "1.2,3" are rejected. The size of the groups is not checked.
		const bool isSeparator = letter == ',' && hasDigits && !hasPoint;
		const bool isPoint = letter == '.' && !hasPoint;
		if (!isDigit && !isSeparator && !isPoint) return std::nullopt;
		hasDigits |= isDigit;
		hasPoint |= isPoint;
		if (!isSeparator) number += letter;
	}
	// Rejects texts such as "." or a lone sign, which pass the loop without a digit.
	return hasDigits ? std::optional(number) : std::nullopt;
}

// Integers may have a fraction that consists of zeros.
void DropZeroFraction(std::string& number) {
	// "12.00" becomes "12", but "12.50" keeps its fraction.
	const std::size_t point = number.find('.');
	if (point != std::string::npos && number.find_first_not_of('0', point + 1) == std::string::npos) {
		number.resize(point);
		// ".0" leaves nothing before the point and "-.0" only the sign, so a zero is added to keep
		// a number.
		number += number.empty() || number == "-" ? "0" : "";
	}
}

// Wide must hold more than Number wherever possible, so that values out of range are noticed
// instead of wrapping.
template<class Number, class Wide>
Number Read(std::string_view text, const char* typeName) {
	std::optional<std::string> number = PlainNumber(text);
	if (number && std::is_integral_v<Number>) DropZeroFraction(*number);
	Wide value{};
	// The range is checked before the cast: "300" read as a Byte is above 255 and returns 0, not
	// the wrapped 44. The lower bound is lowest() because min() of a floating-point type is its
	// smallest positive value.
	if (number && TryParse(*number, value) && value >= std::numeric_limits<Number>::lowest() &&
		value <= std::numeric_limits<Number>::max()) {
		return static_cast<Number>(value);
	}
	AppLogger::Warn(Format("Failed to parse {0} as {1}, returning default value.", text, typeName), typeName);
	return 0;
}

} // namespace

std::int8_t InvariantParse::SByte(std::string_view text) { return Read<std::int8_t, std::int64_t>(text, "SByte"); }
std::uint8_t InvariantParse::Byte(std::string_view text) { return Read<std::uint8_t, std::int64_t>(text, "Byte"); }
std::uint16_t InvariantParse::UShort(std::string_view text) {
	return Read<std::uint16_t, std::int64_t>(text, "UShort");
}
std::uint32_t InvariantParse::UInt(std::string_view text) { return Read<std::uint32_t, std::int64_t>(text, "UInt"); }
// The wide type is unsigned here, since std::int64_t cannot hold the upper half of the range.
std::uint64_t InvariantParse::ULong(std::string_view text) { return Read<std::uint64_t, std::uint64_t>(text, "ULong"); }
std::int32_t InvariantParse::Int(std::string_view text) { return Read<std::int32_t, std::int64_t>(text, "Int"); }
std::int64_t InvariantParse::Long(std::string_view text) { return Read<std::int64_t, std::int64_t>(text, "Long"); }
float InvariantParse::Float(std::string_view text) { return Read<float, double>(text, "Float"); }
double InvariantParse::Double(std::string_view text) { return Read<double, double>(text, "Double"); }

} // namespace critters

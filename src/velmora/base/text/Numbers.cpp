/*
 * Turns text into numbers, bools and enumeration values and adds or subtracts 64-bit integers
 * without wrapping. The numeric TryParse overloads share one template, while bools and
 * enumerations are matched by name.
 */
#include "velmora/base/text/Numbers.h"

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"

#include <charconv>

namespace velmora {

std::int64_t SafeAdd(std::int64_t left, std::int64_t right) {
	std::int64_t sum = 0;
	if (!__builtin_add_overflow(left, right, &sum)) return sum;
	// A sum overflows only when both operands have the same sign, so the sign of left tells which
	// limit was passed.
	return left < 0 ? INT64_MIN : INT64_MAX;
}

std::int64_t SafeSubtract(std::int64_t left, std::int64_t right) {
	std::int64_t difference = 0;
	if (!__builtin_sub_overflow(left, right, &difference)) return difference;
	// Here the signs must differ, so left decides again: 0 - INT64_MIN gives INT64_MAX.
	return left < 0 ? INT64_MIN : INT64_MAX;
}

template<class T>
static bool ReadNumber(std::string_view text, T& value) {
	text = Trim(text);
	// from_chars takes no leading plus, so it is removed here. "+-5" keeps its plus and fails
	// instead of being read as -5.
	if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
	T read{};
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
	// Stopping before the end means trailing characters, so "12x" fails although 12 was read.
	if (error != std::errc() || end != text.data() + text.size()) return false;
	value = read;
	return true;
}

bool TryParse(std::string_view text, std::int32_t& value) { return ReadNumber(text, value); }

bool TryParse(std::string_view text, std::uint32_t& value) { return ReadNumber(text, value); }

bool TryParse(std::string_view text, std::int64_t& value) { return ReadNumber(text, value); }

bool TryParse(std::string_view text, std::uint64_t& value) { return ReadNumber(text, value); }

bool TryParse(std::string_view text, float& value) { return ReadNumber(text, value); }

bool TryParse(std::string_view text, double& value) { return ReadNumber(text, value); }

bool TryParse(std::string_view text, bool& value) {
	text = Trim(text);
	const bool isTrue = EqualsIgnoreCase(text, "True");
	if (!isTrue && !EqualsIgnoreCase(text, "False")) return false;
	value = isTrue;
	return true;
}

bool TryParse(std::string_view text, const EnumInfo& names, std::int64_t& value) { return names.Find(text, value); }

void ThrowUnreadable(std::string_view text) {
	throw FormatException("'" + std::string(text) + "' is not in the expected form");
}

} // namespace velmora

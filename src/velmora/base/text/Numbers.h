#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

namespace velmora {

class EnumInfo;

// Conversions from floating point to integers, saturating arithmetic, and number parsing. A formula in single precision
// must stay in single precision up to the rounding, or its results change.

// Truncates toward zero without undefined behaviour: NaN, infinity and values out of range give the type's minimum. All
// the conversions go through here; health ratios do divide by zero.
template<class Whole = std::int32_t>
Whole CutToWhole(double value) {
	static_assert(std::is_integral_v<Whole>);
	constexpr Whole smallest = std::numeric_limits<Whole>::min();
	constexpr double limit = 2.0 * static_cast<double>(std::numeric_limits<Whole>::max() / 2 + 1);
	const double cut = std::trunc(value);
	return cut >= static_cast<double>(smallest) && cut < limit ? static_cast<Whole>(cut) : smallest;
}

template<class Whole = std::int32_t>
Whole RoundUp(double value) {
	return CutToWhole<Whole>(std::ceil(value));
}

template<class Whole = std::int32_t>
Whole RoundDown(double value) {
	return CutToWhole<Whole>(std::floor(value));
}

// Banker's rounding: 0.5 gives 0, 1.5 and 2.5 give 2.
template<class Whole = std::int32_t>
Whole RoundHalfToEven(double value) {
	return CutToWhole<Whole>(std::nearbyint(value));
}

// Saturating: on overflow these give the nearest 64-bit limit.
std::int64_t SafeAdd(std::int64_t left, std::int64_t right);
std::int64_t SafeSubtract(std::int64_t left, std::int64_t right);
// Chosen only when both arguments are std::uint64_t; all others, literals too, use the signed overloads.
std::uint64_t SafeAdd(std::same_as<std::uint64_t> auto left, std::same_as<std::uint64_t> auto right) {
	return left > UINT64_MAX - right ? UINT64_MAX : left + right;
}
std::uint64_t SafeSubtract(std::same_as<std::uint64_t> auto left, std::same_as<std::uint64_t> auto right) {
	return left < right ? 0 : left - right;
}

// Parses the entire text as a number or bool, independent of the locale. Surrounding white space and a leading plus are
// accepted. For invalid or out-of-range text it returns false and leaves the value unchanged.
bool TryParse(std::string_view text, std::int32_t& value);
bool TryParse(std::string_view text, std::uint32_t& value);
bool TryParse(std::string_view text, std::int64_t& value);
bool TryParse(std::string_view text, std::uint64_t& value);
bool TryParse(std::string_view text, float& value);
bool TryParse(std::string_view text, double& value);
bool TryParse(std::string_view text, bool& value);

// An enumeration declared by ENUM is read by name, number, or comma-joined names of flags; see EnumInfo::Find.
bool TryParse(std::string_view text, const EnumInfo& names, std::int64_t& value);

template<class E>
	requires std::is_enum_v<E>
bool TryParse(std::string_view text, E& value) {
	std::int64_t found = 0;
	if (!TryParse(text, DescribeEnum(value), found)) return false;
	value = static_cast<E>(found);
	return true;
}

[[noreturn]] void ThrowUnreadable(std::string_view text);

// Parses a number, bool, enumeration, date, time span, id or version; throws FormatException for invalid text.
template<class T>
T Parse(std::string_view text) {
	T value{};
	if (!TryParse(text, value)) ThrowUnreadable(text);
	return value;
}

} // namespace velmora

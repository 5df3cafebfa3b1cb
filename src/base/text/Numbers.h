#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

class EnumInfo;

// Ways from floating-point to whole numbers, sums that stop at the limits, and numbers read from text.
// Formulas that are specified in single precision must stay in single precision up to the rounding.

// Every conversion goes through here: what no value of the target type can express (not a number, infinite, too large
// or too small) gives the type's smallest value. Health ratios do divide by zero.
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

// To the nearest whole number; halves go to the even one: 0.5 gives 0, 1.5 and 2.5 give 2.
template<class Whole = std::int32_t>
Whole RoundHalfToEven(double value) {
	return CutToWhole<Whole>(std::nearbyint(value));
}

// On overflow these give the nearest 64-bit limit.
std::int64_t SafeAdd(std::int64_t left, std::int64_t right);
std::int64_t SafeSubtract(std::int64_t left, std::int64_t right);
// Only for numbers that are unsigned themselves: all others, literals too, take the signed ones.
std::uint64_t SafeAdd(std::same_as<std::uint64_t> auto left, std::same_as<std::uint64_t> auto right) {
	return left > UINT64_MAX - right ? UINT64_MAX : left + right;
}
std::uint64_t SafeSubtract(std::same_as<std::uint64_t> auto left, std::same_as<std::uint64_t> auto right) {
	return left < right ? 0 : left - right;
}

// Reads a whole text as a number or flag, whatever the device's region. Blanks around it and a leading plus are
// accepted. When the text is something else or out of range, the value stays as it was and the answer is false.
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

// Reads a number, flag, enumeration, date, time span, id or version; throws FormatException when the text is none.
template<class T>
T Parse(std::string_view text) {
	T value{};
	if (!TryParse(text, value)) ThrowUnreadable(text);
	return value;
}

#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

namespace velmora {

class DateTime;
class EnumInfo;
class TimeSpan;

// The locale for formatting. Invariant is for everything stored, sent or logged. Player follows the device's region; it
// is for amounts on labels and for placeholders in localized texts.
enum class Culture : std::uint8_t { Invariant, Player };

// The player's region, like "pt-BR". The device sets it once at the start; until then it is "en-US".
void SetPlayerRegion(std::string_view region);

// A type-erased argument of Format. It does not own strings or objects, so it must not outlive the call.
class FormatValue {
public:
	FormatValue() = default;
	FormatValue(std::nullptr_t) {}
	FormatValue(float value) : kind(Kind::Single), real(value) {}
	FormatValue(double value) : kind(Kind::Double), real(value) {}
	FormatValue(std::string_view value) : kind(Kind::Text), text(value) {}
	FormatValue(const std::string& value) : kind(Kind::Text), text(value) {}
	FormatValue(const char* value) : kind(value ? Kind::Text : Kind::Absent), text(value ? value : "") {}
	FormatValue(const char& value) : kind(Kind::Text), text(&value, 1) {}
	FormatValue(const DateTime& value) : kind(Kind::Date), object(&value) {}
	FormatValue(const TimeSpan& value) : kind(Kind::Span), object(&value) {}

	template<class T>
		requires std::is_integral_v<T>
	FormatValue(T value)
		: kind(std::is_same_v<T, bool>  ? Kind::Flag
				  : std::is_signed_v<T> ? Kind::Whole
										: Kind::Unsigned),
		  whole(static_cast<std::int64_t>(value)) {}

	// An enumeration declared by ENUM gives its value's name.
	template<class T>
		requires std::is_enum_v<T>
	FormatValue(T value) : kind(Kind::Name), whole(static_cast<std::int64_t>(value)), object(&DescribeEnum(value)) {}

	// Anything with a ToText of its own, like ids and versions.
	template<class T>
		requires requires(const T& value) { std::string(value.ToText()); }
	FormatValue(const T& value)
		: kind(Kind::Object),
		  object(&value),
		  print([](const void* object) { return std::string(static_cast<const T*>(object)->ToText()); }) {}

	// An optional value may be absent.
	template<class T>
		requires requires(const T& value) { value.has_value(); }
	FormatValue(const T& value) : FormatValue(value.has_value() ? FormatValue(*value) : FormatValue()) {}

private:
	friend class FormatWriter;
	enum class Kind : std::uint8_t { Absent, Flag, Whole, Unsigned, Single, Double, Text, Name, Date, Span, Object };

	Kind kind = Kind::Absent;
	union {
		std::int64_t whole = 0;
		double real;
	};
	std::string_view text;
	const void* object = nullptr;
	std::string (*print)(const void* object) = nullptr;
};

// Formats one value. Without a format, floating-point numbers give the shortest text that round-trips, bools True or
// False, enumerations their name, dates 2025-01-31T12:00:00Z, time spans [-][d.]hh:mm:ss[.fffffff].
//
// Number formats: 0, 00, 0.0, 0.00 and so on (minimum digits, exact decimals), D2 (integers, minimum digits), F1
// (decimals), N1 (decimals, thousands separators), P0 (percent: 1.2 gives 120%). They round the shortest decimal
// representation, half away from zero.
// Date formats: yyyy, MM, MMM (short month name), dd, HH, mm, ss. Time span formats: d, hh, mm, ss, each one component:
// 3,725 seconds are 02:05 as mm\:ss. A backslash escapes the next character.
// Anything else throws FormatException.
std::string ToText(FormatValue value, std::string_view format = {}, Culture culture = Culture::Invariant);

std::string FormatList(Culture culture, std::string_view pattern, std::initializer_list<FormatValue> values);

// Fills the placeholders {index[,width][:format]} of a pattern; {{ and }} are braces. A positive width pads on the
// left, a negative one on the right. An absent value gives no text, surplus values are ignored; a stray brace, a
// missing value or an unknown format throws FormatException.
template<class... Values>
std::string Format(std::string_view pattern, const Values&... values) {
	return FormatList(Culture::Invariant, pattern, {FormatValue(values)...});
}

template<class... Values>
std::string Format(Culture culture, std::string_view pattern, const Values&... values) {
	return FormatList(culture, pattern, {FormatValue(values)...});
}

} // namespace velmora

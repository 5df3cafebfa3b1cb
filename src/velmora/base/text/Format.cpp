/*
 * Turns values into text for patterns such as {0,8:N2}. FormatSpan copies the literal text, reads
 * each placeholder, has FormatWriter print the value it points to and pads the result. Numbers
 * pass through Decimal, a string of decimal digits with a movable point, so rounding and layout
 * work on decimal digits instead of binary fractions. Separators, percent affixes and month names
 * come from a Region, either the fixed one or the one that SetPlayerRegion published last through
 * an atomic pointer. Unknown number or date formats and malformed patterns end in a
 * FormatException.
 */
#include "velmora/base/text/Format.h"

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/FormatSpan.h"
#include "velmora/base/text/Text.h"
#include "velmora/base/time/DateTime.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <map>
#include <memory>
#include <mutex>
#include <unicode/decimfmt.h>
#include <unicode/dtfmtsym.h>

namespace velmora {

namespace {

[[noreturn]] void ThrowFormat(std::string_view format) {
	throw FormatException("unknown format '" + std::string(format) + "'");
}

// What differs between cultures.
struct Region {
	// These defaults serve the invariant culture, and ReadRegion returns them when ICU fails.
	std::string decimalPoint = ".";
	std::string groupSeparator = ",";
	// Some languages, such as Turkish, write the sign before the number.
	std::string percentPrefix;
	std::string percentSuffix = "%";
	// Size of the group next to the decimal point; otherGroups holds for those further left. Sizes
	// 3 and 2 give 12,34,567.
	std::int32_t firstGroup = 3;
	std::int32_t otherGroups = 3;
	std::array<std::string, 12> months = {
		"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
};

std::string Utf8(const icu::UnicodeString& text) {
	std::string converted;
	return text.toUTF8String(converted);
}

Region ReadRegion(const std::string& name) {
	const icu::Locale locale(Replace(name, "-", "_").c_str());
	UErrorCode status = U_ZERO_ERROR;
	// One percent formatter supplies everything numeric: its affixes place the percent sign, and
	// its symbols and group sizes serve plain numbers too.
	const std::unique_ptr<icu::NumberFormat> percent(icu::NumberFormat::createPercentInstance(locale, status));
	const icu::DateFormatSymbols dates(locale, status);
	const auto* numbers = dynamic_cast<const icu::DecimalFormat*>(percent.get());
	Region region;
	// Nothing from ICU is read before this check, so a failure gives the defaults as a whole and
	// no mixture.
	if (U_FAILURE(status) || !numbers) return region;
	const icu::DecimalFormatSymbols& symbols = *numbers->getDecimalFormatSymbols();
	region.decimalPoint = Utf8(symbols.getSymbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol));
	region.groupSeparator = Utf8(symbols.getSymbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol));
	icu::UnicodeString affix;
	region.percentPrefix = Utf8(numbers->getPositivePrefix(affix));
	region.percentSuffix = Utf8(numbers->getPositiveSuffix(affix));
	// Grouped divides by otherGroups, which may fall back to this size, so it must not be zero.
	region.firstGroup = std::max(1, numbers->getGroupingSize());
	region.otherGroups = numbers->getSecondaryGroupingSize() > 0 ? numbers->getSecondaryGroupingSize()
																 : region.firstGroup;
	std::int32_t count = 0;
	const icu::UnicodeString* months = dates.getShortMonths(count);
	// Stops at the shorter list: surplus ICU months are ignored, and missing ones keep their
	// default.
	for (std::size_t month = 0; month < region.months.size() && month < static_cast<std::size_t>(count); ++month) {
		region.months[month] = Utf8(months[month]);
	}
	return region;
}

const Region invariantRegion;
// Starts at the invariant region, so Culture::Player works before SetPlayerRegion is called.
std::atomic<const Region*> playerRegion = &invariantRegion;

const Region& RegionOf(Culture culture) { return culture == Culture::Player ? *playerRegion.load() : invariantRegion; }

// A number as its decimal digits: 0.<digits> times ten to the power of point.
struct Decimal {
	// 123.45 is stored as digits 12345 with point 3, and 0.05 as digit 5 with point -1.
	std::string digits;
	int point = 0;
	bool isNegative = false;

	// Takes the magnitude; the sign travels separately. All digits stand before the point, so
	// point is their count.
	static Decimal FromWhole(bool isNegative, std::uint64_t size) {
		std::string digits = std::to_string(size);
		const int point = static_cast<int>(digits.size());
		return {std::move(digits), point, isNegative};
	}

	// The fewest digits that round-trip.
	template<class T>
	static Decimal FromReal(T value) {
		std::array<char, 64> buffer{};
		const char* end = std::to_chars(buffer.begin(), buffer.end(), std::abs(value), std::chars_format::scientific)
							  .ptr;
		const std::string_view text(buffer.begin(), end);
		const std::size_t mark = text.find('e');
		std::string digits = Replace(text.substr(0, mark), ".", "");
		// 12.5 arrives as 1.25e+01, which gives digits 125 and point 2. Scientific notation has
		// one digit before the dot, hence the added one. The sign is taken from the original value
		// because abs removed it, and signbit also sees that of -0.0.
		return {std::move(digits), std::stoi(std::string(text.substr(mark + 1))) + 1, std::signbit(value)};
	}

	// Also true for no digits at all, which Round can leave behind.
	bool isZero() const { return digits.find_first_not_of('0') == std::string::npos; }

	// Positions count from the first stored digit. Those outside read as zero, which lets Whole
	// and Fraction pad on either side without changing the digits.
	char At(int position) const {
		return position >= 0 && position < static_cast<int>(digits.size()) ? digits[static_cast<std::size_t>(position)]
																		   : '0';
	}

	// Halves go away from zero.
	void Round(int decimals) {
		// The number of leading digits that survive. It is negative when the value lies far below
		// the last decimal; At then reads a zero and the digits are simply emptied.
		const int kept = point + decimals;
		if (kept >= static_cast<int>(digits.size())) return;
		const bool roundsUp = At(kept) >= '5';
		digits.resize(static_cast<std::size_t>(std::max(kept, 0)));
		if (!roundsUp) return;
		// Trailing nines would carry, so they are dropped and the digit before them is raised.
		// 1.995 to two decimals keeps 199, drops both nines and becomes 2 with point 1, printed as
		// 2.00.
		const std::size_t nines = digits.size() - (digits.find_last_not_of('9') + 1);
		digits.resize(digits.size() - nines);
		if (digits.empty()) {
			// No digit was left to raise, so the carry makes a new leading one: 9.99 to one
			// decimal becomes 1 with point 2, that is 10.0. The same step turns 0.6 into 1 at zero
			// decimals.
			digits = "1";
			++point;
		} else {
			++digits.back();
		}
	}

	// The digits before and after the decimal point.
	std::string Whole(int leastDigits) const {
		std::string whole;
		// Starts left of the first digit when more are wanted: 7 with three least digits runs from
		// position -2 and gives 007.
		for (int position = std::min(0, point - leastDigits); position < point; ++position) whole += At(position);
		return whole;
	}

	std::string Fraction(int decimals) const {
		std::string fraction;
		// A negative point yields the zeros after the decimal point: 0.05 starts at position -1
		// and gives 05.
		for (int position = point; position < point + decimals; ++position) fraction += At(position);
		return fraction;
	}
};

struct NumberFormat {
	// '0' stands for formats written as zeros; otherwise this is one of the letters D, F, N and P.
	char style = '0';
	int leastDigits = 1;
	int decimals = 0;
};

NumberFormat ReadNumberFormat(std::string_view format) {
	// Callers handle an empty format themselves, so this branch serves runs of zeros: 000 asks for
	// at least three digits.
	if (format.find_first_not_of('0') == std::string_view::npos) {
		return {.leastDigits = static_cast<int>(format.size())};
	}
	if (format[0] == '0') {
		const std::size_t point = format.find('.');
		// The first character other than zero must be the dot, with only zeros after it. 00.000
		// gives two least digits and three decimals.
		if (point == std::string_view::npos || format.find_first_not_of('0') != point ||
			format.find_first_not_of('0', point + 1) != std::string_view::npos) {
			ThrowFormat(format);
		}
		return {.leastDigits = static_cast<int>(point), .decimals = static_cast<int>(format.size() - point - 1)};
	}
	int digits = -1;
	// A lone letter makes this fail and leaves digits at -1, which is accepted: D then means one
	// digit, and F, N and P mean two decimals.
	const auto [end, error] = std::from_chars(format.begin() + 1, format.end(), digits);
	const bool isLetterAlone = format.size() == 1;
	if (!std::string_view("DFNP").contains(format[0]) ||
		(!isLetterAlone && (error != std::errc() || end != format.end())) || digits > 99) {
		ThrowFormat(format);
	}
	if (format[0] == 'D') return {.style = 'D', .leastDigits = std::max(digits, 1)};
	return {.style = format[0], .decimals = isLetterAlone ? 2 : digits};
}

std::string Grouped(const std::string& digits, const Region& region) {
	std::string grouped;
	auto left = static_cast<std::int32_t>(digits.size());
	for (const char digit : digits) {
		grouped += digit;
		--left;
		// Here left counts the digits still to come. For 1234567 with groups 3 and 2, separators
		// follow at 5 and 3 left, giving 12,34,567.
		if (left > 0 && left >= region.firstGroup && (left - region.firstGroup) % region.otherGroups == 0) {
			grouped += region.groupSeparator;
		}
	}
	return grouped;
}

std::string NumberText(Decimal number, std::string_view formatText, const Region& region) {
	const NumberFormat format = ReadNumberFormat(formatText);
	// Moving the point multiplies by a hundred without binary error: 0.125 becomes 12.5. Zero is
	// left alone, since its digit would otherwise print as 000. Rounding must come afterwards, as
	// the decimals apply to the percentage.
	if (format.style == 'P' && !number.isZero()) number.point += 2;
	number.Round(format.decimals);

	const std::string whole = number.Whole(format.leastDigits);
	std::string text = format.style == 'N' || format.style == 'P' ? Grouped(whole, region) : whole;
	if (format.decimals > 0) text += region.decimalPoint + number.Fraction(format.decimals);
	if (format.style == 'P') text = region.percentPrefix + text + region.percentSuffix;
	// Zero is tested again after rounding, so -0.001 with F2 prints 0.00 without a sign.
	return number.isNegative && !number.isZero() ? "-" + text : text;
}

template<class T>
std::string RealText(T value, std::string_view format, const Region& region) {
	// These must leave before FromReal, which relies on the exponent that to_chars writes for
	// finite numbers. They ignore the format.
	if (std::isnan(value)) return "NaN";
	if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
	const Decimal number = Decimal::FromReal(value);
	// D is for whole numbers, so a real number rejects it.
	if (format.starts_with('D')) ThrowFormat(format);
	if (!format.empty()) return NumberText(number, format, region);
	std::string text = number.isNegative ? "-" : "";
	const int exponent = number.point - 1;
	const int digits = static_cast<int>(number.digits.size());
	// Negative zero keeps its sign here and prints as -0, unlike in NumberText.
	if (number.isZero()) return text + "0";
	// Without a format the shortest digits are printed plainly in this range and with an exponent
	// outside it: 0.00001 stays as it is, while 0.000001 becomes 1E-06.
	if (exponent >= -5 && exponent < 21) {
		const std::string fraction = number.Fraction(std::max(0, digits - number.point));
		return text + number.Whole(1) + (fraction.empty() ? "" : region.decimalPoint + fraction);
	}
	text += number.digits[0];
	text += digits > 1 ? region.decimalPoint + number.digits.substr(1) : "";
	return text + fmt::format("E{:+03}", exponent);
}

// Patterns of dates and time spans: a run of one letter is a field, and a backslash escapes the next character.
template<class Field>
std::string PatternText(std::string_view pattern, Field field) {
	std::string text;
	for (std::size_t position = 0; position < pattern.size();) {
		const char letter = pattern[position];
		// A backslash at the very end has nothing to escape and is printed like any other
		// character that is no letter.
		if (letter == '\\' && position + 1 < pattern.size()) {
			text += pattern[position + 1];
			position += 2;
			continue;
		}
		const std::size_t end = std::min(pattern.find_first_not_of(letter, position), pattern.size());
		const std::string_view run = pattern.substr(position, end - position);
		const bool isField = (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
		text += isField ? field(run) : std::string(run);
		position = end;
	}
	return text;
}

// Fields of two digits, by their letters.
using Fields = std::initializer_list<std::pair<std::string_view, int>>;

std::string TwoDigits(const Fields& fields, std::string_view letters) {
	// The run must match as a whole, so a date pattern with a single M or with HHH throws.
	for (const auto& [name, number] : fields) {
		if (name == letters) return fmt::format("{:02}", number);
	}
	ThrowFormat(letters);
}

std::string DateText(const DateTime& date, std::string_view pattern, const Region& region) {
	if (pattern.empty()) return date.ToText(DateForm::Seconds);
	// The list does not own its array, which lives as long as this variable; the lambda is used
	// only within that time.
	const Fields fields = {
		{"MM", date.month()}, {"dd", date.day()}, {"HH", date.hour()}, {"mm", date.minute()}, {"ss", date.second()}};
	return PatternText(pattern, [&](std::string_view letters) {
		if (letters == "yyyy") return fmt::format("{:04}", date.year());
		if (letters == "MMM") return region.months[static_cast<std::size_t>(date.month() - 1)];
		// T and Z stand for themselves, so yyyy-MM-ddTHH:mm:ssZ needs no backslashes.
		return letters == "T" || letters == "Z" ? std::string(letters) : TwoDigits(fields, letters);
	});
}

std::string SpanText(const TimeSpan& span, std::string_view pattern) {
	if (pattern.empty()) return span.ToText();
	// Fields hold magnitudes, so a pattern prints no sign; without a pattern the text comes from
	// ToText.
	const Fields fields = {
		{"hh", std::abs(span.hours())}, {"mm", std::abs(span.minutes())}, {"ss", std::abs(span.seconds())}};
	return PatternText(pattern, [&](std::string_view letters) {
		return letters == "d" ? std::to_string(std::abs(span.days())) : TwoDigits(fields, letters);
	});
}

} // namespace

void SetPlayerRegion(std::string_view name) {
	// Regions are never freed: another thread may still be formatting with the previous one.
	static std::mutex mutex;
	// Map nodes stay in place when others are inserted, so pointers published earlier remain
	// valid.
	static std::map<std::string, Region, std::less<>> regions;
	// Guards the map alone. Formatting threads take no lock and just load the pointer, which is
	// stored after the region is complete.
	const std::lock_guard lock(mutex);
	auto region = regions.find(name);
	if (region == regions.end()) region = regions.emplace(name, ReadRegion(std::string(name))).first;
	playerRegion = &region->second;
}

// Prints one value.
class FormatWriter {
public:
	// Flags, texts, names, objects and absent values ignore the format, so even an unknown one
	// does not throw for them.
	static std::string Write(const FormatValue& value, std::string_view format, const Region& region) {
		using Kind = FormatValue::Kind;
		switch (value.kind) {
		case Kind::Absent: return "";
		case Kind::Flag: return value.whole ? "True" : "False";
		case Kind::Text: return std::string(value.text);
		case Kind::Whole:
		case Kind::Unsigned: return WriteWhole(value, format, region);
		// Back to float first, so that the shortest digits are those of a float: 0.1f prints 0.1
		// and not 0.10000000149011612.
		case Kind::Single: return RealText(static_cast<float>(value.real), format, region);
		case Kind::Double: return RealText(value.real, format, region);
		case Kind::Date: return DateText(*static_cast<const DateTime*>(value.object), format, region);
		case Kind::Span: return SpanText(*static_cast<const TimeSpan*>(value.object), format);
		case Kind::Name: return static_cast<const EnumInfo*>(value.object)->NameOf(value.whole);
		case Kind::Object: break;
		}
		return value.print(value.object);
	}

private:
	static std::string WriteWhole(const FormatValue& value, std::string_view format, const Region& region) {
		// Unsigned values share this field and may look negative in it, so the kind decides.
		const bool isNegative = value.kind == FormatValue::Kind::Whole && value.whole < 0;
		const auto bits = static_cast<std::uint64_t>(value.whole);
		// Negating in unsigned arithmetic also works for the most negative value, whose magnitude
		// has no signed counterpart.
		const Decimal number = Decimal::FromWhole(isNegative, isNegative ? 0 - bits : bits);
		return format.empty() ? (isNegative ? "-" : "") + number.digits : NumberText(number, format, region);
	}
};

std::string ToText(FormatValue value, std::string_view format, Culture culture) {
	return FormatWriter::Write(value, format, RegionOf(culture));
}

namespace {

struct Placeholder {
	std::size_t index = 0;
	// Positive widths align to the right and negative ones to the left; zero adds no blanks.
	int width = 0;
	std::string_view format;
};

// Reads {index[,width][:format]} without its braces.
Placeholder ReadPlaceholder(std::string_view text, std::string_view pattern) {
	Placeholder placeholder;
	// The first colon ends the index and width, so a format may hold commas and more colons, as in
	// {0:HH:mm}.
	const std::size_t colon = std::min(text.find(':'), text.size());
	if (colon < text.size()) placeholder.format = text.substr(colon + 1);
	const std::string_view indexAndWidth = text.substr(0, colon);
	const std::size_t comma = std::min(indexAndWidth.find(','), indexAndWidth.size());
	const auto read = [pattern](std::string_view number, auto& value) {
		// Patterns come from translators and services: a huge width must not fill the memory.
		constexpr int most = 1000;
		number = Trim(number);
		const auto [end, error] = std::from_chars(number.begin(), number.end(), value);
		// Blanks around the number were trimmed, but anything else left over rejects the whole
		// pattern.
		if (error != std::errc() || end != number.end() || static_cast<int>(value) > most ||
			static_cast<int>(value) < -most) {
			ThrowFormat(pattern);
		}
	};
	read(indexAndWidth.substr(0, comma), placeholder.index);
	if (comma < indexAndWidth.size()) read(indexAndWidth.substr(comma + 1), placeholder.width);
	return placeholder;
}

std::string Padded(std::string text, int width) {
	const auto length = static_cast<int>(Utf16Length(text));
	// Text longer than the width is kept whole. With width 5, 42 gets three blanks in front, and
	// with -5 three behind.
	const std::string blanks(static_cast<std::size_t>(std::max(0, std::abs(width) - length)), ' ');
	return width < 0 ? text + blanks : blanks + text;
}

} // namespace

std::string FormatList(Culture culture, std::string_view pattern, std::initializer_list<FormatValue> values) {
	return FormatSpan(culture, pattern, values);
}

std::string FormatSpan(Culture culture, std::string_view pattern, std::span<const FormatValue> values) {
	// Fetched once, so a change of region on another thread cannot mix two regions in one result.
	const Region& region = RegionOf(culture);
	std::string text;
	std::string_view rest = pattern;
	while (!rest.empty()) {
		const std::size_t brace = std::min(rest.find_first_of("{}"), rest.size());
		text += rest.substr(0, brace);
		rest.remove_prefix(brace);
		// Doubled braces must be tested before placeholders, or {{ would be taken for a stray
		// brace.
		if (rest.starts_with("{{") || rest.starts_with("}}")) {
			text += rest[0];
			rest.remove_prefix(2);
			continue;
		}
		if (rest.empty()) break;
		const std::size_t end = rest.find_first_of("{}", 1);
		// Fails on a lone closing brace, an opening one that is never closed, or a second opening
		// one before the end. A format inside a placeholder therefore cannot contain braces.
		if (rest[0] == '}' || end == std::string_view::npos || rest[end] == '{') {
			throw FormatException("stray brace in '" + std::string(pattern) + "'");
		}
		const Placeholder placeholder = ReadPlaceholder(rest.substr(1, end - 1), pattern);
		if (placeholder.index >= values.size()) {
			throw FormatException("no value for a placeholder of '" + std::string(pattern) + "'");
		}
		const FormatValue& value = values[placeholder.index];
		text += Padded(FormatWriter::Write(value, placeholder.format, region), placeholder.width);
		rest.remove_prefix(end + 1);
	}
	return text;
}

} // namespace velmora

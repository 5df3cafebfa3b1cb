/*
 * Turns numbers, enums, dates and time spans into text, alone or through numbered placeholders in
 * a pattern. Without a culture the output follows fixed rules; with the player's culture it
 * follows a region held in global state. Tables pair each value and format with its exact text,
 * and broken patterns must throw.
 */
#include "velmora/base/text/Format.h"

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"
#include "velmora/base/Version.h"
#include "velmora/base/time/DateTime.h"

#include <gtest/gtest.h>
#include <optional>

namespace {

ENUM(Fruit, Apple = 1, Pear);

struct PlayerIn {
	// The destructor returns to "en-US", not to the region before it, so nested scopes would not
	// restore one another.
	explicit PlayerIn(std::string_view region) { SetPlayerRegion(region); }
	~PlayerIn() { SetPlayerRegion("en-US"); }
};

} // namespace

TEST(Format, NumbersGiveTheShortestTextThatReadsBack) {
	struct Case {
		FormatValue value;
		const char* text;
	};
	// The float 33.33 needs four digits to read back as a float, but the same value widened to
	// double needs sixteen. Exponents begin at 1E+21, while 1e20 is still written out.
	for (const Case& each :
		{Case{33.33F, "33.33"}, {double(33.33F), "33.33000183105469"}, {0.1 + 0.2, "0.30000000000000004"},
			{100.0, "100"}, {-0.001, "-0.001"}, {1e20, "100000000000000000000"}, {1e21, "1E+21"}, {-2.5e-7, "-2.5E-07"},
			{0.0, "0"}, {INT64_MIN, "-9223372036854775808"}, {UINT64_MAX, "18446744073709551615"}, {true, "True"}}) {
		EXPECT_EQ(ToText(each.value), each.text);
	}
}

TEST(Format, RoundsTheDecimalTextWithHalvesAwayFromZero) {
	struct Case {
		FormatValue value;
		const char* format;
		const char* text;
	};
	// Rounding works on the shortest decimal text, not the binary value: 1.005 is stored slightly
	// below that, yet gives 1.01. A carry may add a digit, as 9.96 gives 10.0, and a negative that
	// rounds to zero loses its sign. D2 counts digits without the sign, so -7 gives -07.
	for (const Case& each : {Case{0.35, "0.0", "0.4"}, {0.35F, "0.0", "0.4"}, {2.5, "0", "3"}, {-2.5, "F0", "-3"},
			 {1.005, "0.00", "1.01"}, {9.96, "0.0", "10.0"}, {0.05, "0.0", "0.1"}, {0.04, "0.0", "0.0"},
			 {-0.04, "F1", "0.0"}, {0.001, "0.00", "0.00"}, {7, "000", "007"}, {-7, "D2", "-07"}, {123, "D", "123"},
			 {1234567, "N0", "1,234,567"}, {123, "N0", "123"}, {1234.56, "N1", "1,234.6"}, {999.95F, "N1", "1,000.0"},
			 {1.2, "P0", "120%"}, {0.005, "P0", "1%"}, {0, "P0", "0%"}, {1e22, "F0", "10000000000000000000000"}}) {
		EXPECT_EQ(ToText(each.value, each.format), each.text) << each.format;
	}
}

TEST(Format, FillsPlaceholders) {
	EXPECT_EQ(Format("{0:N0} of {1}", 1500, "all"), "1,500 of all");
	EXPECT_EQ(Format("{{{0}}} {1}{1}", 1, 'x'), "{1} xx");
	// Widths count characters, not bytes: the two characters here take five bytes and get two
	// spaces. A negative width pads on the right, and a width that is too small does not cut.
	EXPECT_EQ(Format("[{0,4}][{0,-4}][{0,1}][{1,3:00}]", "é€", 7), "[  é€][é€  ][é€][ 07]");
	// Null and an empty optional give no text at all.
	EXPECT_EQ(Format("<{0}{1}>{2}", nullptr, std::optional<int>(), std::optional<int>(3)), "<>3");
	EXPECT_EQ(Format("{0} {1}", Fruit::Pear, Version(1, 2)), "Pear 1.2");
	EXPECT_EQ(Format("{0:00} {1:N1} {2:00}", Fruit::Pear, Version(1, 2), "x"), "Pear 1.2 x"); // have no formats
	EXPECT_EQ(Format("surplus", 1, 2), "surplus");
}

TEST(Format, RefusesBrokenPatterns) {
	// "{1}" is well formed but fails because one argument is given.
	for (const char* pattern : {"{", "}", "{0", "0}", "{}", "{x}", "{-1}", "{1}", "{0:{}}", "{0,}", "{0,99999999}",
			 "{0:Q1}", "{0:0.0.0}", "{0:N1x}", "{0:.}"}) {
		EXPECT_THROW(Format(pattern, 5), FormatException) << pattern;
	}
	EXPECT_THROW(Format("{0:D2}", 1.5), FormatException);
	EXPECT_THROW(Format("{0:yy}", DateTime()), FormatException);
}

TEST(Format, PrintsDatesAndComponentsOfTimeSpans) {
	const DateTime date(2025, 1, 31, 9, 5, 7, DateTimeKind::Utc);
	EXPECT_EQ(Format("{0:yyyyMMdd} {0:MMM dd, yyyy} {0:yyyy-MM-ddTHH:mm:ssZ}", date),
		"20250131 Jan 31, 2025 2025-01-31T09:05:07Z");
	// 3725 seconds are 1 hour, 2 minutes and 5 seconds. The format shows the minutes component,
	// 02, not the total of 62.
	EXPECT_EQ(
		Format("{0:mm\\:ss} {0:hh\\:mm\\:ss} {0:mm}m {0}", TimeSpan::FromSeconds(3725)), "02:05 01:02:05 02m 01:02:05");
}

TEST(Format, PlayersReadTheNumbersOfTheirRegion) {
	const PlayerIn brazil("pt-BR");
	EXPECT_EQ(Format(Culture::Player, "{0:N1} {1:P0} {2}", 1234567.25, 0.5, 1.5), "1.234.567,3 50% 1,5");
	// The region is set, but a call that does not ask for the player's culture ignores it.
	EXPECT_EQ(Format("{0:N1}", 1234.5), "1,234.5");
	EXPECT_EQ(ToText(DateTime(2025, 2, 1), "MMM dd", Culture::Player), "fev. 01");
	// Each later region replaces the one before while the earlier objects are still alive.
	const PlayerIn india("en-IN");
	EXPECT_EQ(ToText(12345678, "N0", Culture::Player), "1,23,45,678");
	const PlayerIn turkey("tr-TR");
	// The percent sign stands before the number here, and the minus before both.
	EXPECT_EQ(Format(Culture::Player, "{0:P0} {1:P1}", 0.5, -0.125), "%50 -%12,5");
}

/*
 * Checks three ways of rounding to whole numbers, sums that stop at the limits of their type, and
 * reading numbers from text. Inputs cluster around halves and type limits, where the variants
 * part.
 */
#include "velmora/base/text/Numbers.h"

#include "velmora/base/Exception.h"

#include <gtest/gtest.h>

TEST(Numbers, RoundsInThreeWays) {
	struct Case {
		double value;
		int cut, up, even;
	};
	// RoundUp moves halves towards positive infinity, so 2.5 gives 3 but -1.5 gives -1; cutting
	// goes towards zero.
	for (const Case& each : {Case{0.5, 0, 1, 0}, {1.5, 1, 2, 2}, {2.5, 2, 3, 2}, {-0.5, 0, 0, 0}, {-1.5, -1, -1, -2},
			 {2.0, 2, 2, 2}, {2147483647.0, INT32_MAX, INT32_MAX, INT32_MAX}}) {
		EXPECT_EQ(CutToWhole(each.value), each.cut) << each.value;
		EXPECT_EQ(RoundUp(each.value), each.up) << each.value;
		EXPECT_EQ(RoundHalfToEven(each.value), each.even) << each.value;
	}
}

TEST(Numbers, GiveTheSmallestValueForWhatDoesNotFit) {
	for (const double value : {std::nan(""), HUGE_VAL, -HUGE_VAL, 2147483648.0, -2147483649.0, 1e300}) {
		EXPECT_EQ(CutToWhole(value), INT32_MIN) << value;
	}
	EXPECT_EQ(CutToWhole<std::int64_t>(0x1p63), INT64_MIN);
	// The literal is 2^53 + 1, which a double cannot hold; it is already 2^53 before the call.
	EXPECT_EQ(CutToWhole<std::int64_t>(9007199254740993.0), 9007199254740992);
	// The fraction is cut before the range counts, so 255.9 fits. 256 does not and gives 0, the
	// smallest value of the type.
	EXPECT_EQ(CutToWhole<std::uint8_t>(255.9), 255);
	EXPECT_EQ(CutToWhole<std::uint8_t>(256), 0);
	EXPECT_EQ(CutToWhole<std::uint8_t>(-1), 0);
	EXPECT_EQ(CutToWhole<std::uint64_t>(0x1p63), 0x8000'0000'0000'0000U);
}

TEST(Numbers, SafeSumsStopAtTheLimits) {
	EXPECT_EQ(SafeAdd(INT64_MAX, 1), INT64_MAX);
	EXPECT_EQ(SafeAdd(INT64_MIN, -1), INT64_MIN);
	EXPECT_EQ(SafeSubtract(INT64_MIN, 1), INT64_MIN);
	// The exact result is 2^63, one more than the maximum.
	EXPECT_EQ(SafeSubtract(0, INT64_MIN), INT64_MAX);
	EXPECT_EQ(SafeSubtract(5, 7), -2);
	EXPECT_EQ(SafeAdd(UINT64_MAX, std::uint64_t{1}), UINT64_MAX);
	EXPECT_EQ(SafeSubtract(std::uint64_t{5}, std::uint64_t{7}), 0u);
}

TEST(Numbers, AreReadFromWholeTextsOnly) {
	EXPECT_EQ(Parse<std::int32_t>(" +42 "), 42);
	EXPECT_EQ(Parse<std::int64_t>("-9223372036854775808"), INT64_MIN);
	EXPECT_EQ(Parse<double>("1.5e3"), 1500);
	EXPECT_TRUE(Parse<bool>("true"));
	std::int32_t value = 7;
	for (const char* text : {"", " ", "+", "+-1", "1x", "1.0", "1 2", "2147483648", "0x10"}) {
		EXPECT_FALSE(TryParse(text, value)) << text;
	}
	// A failed attempt leaves the target untouched.
	EXPECT_EQ(value, 7);
	EXPECT_THROW(Parse<float>("1,5"), FormatException);
}

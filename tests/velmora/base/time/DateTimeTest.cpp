/*
 * Pins down how points in time and spans are written, read, calculated with and moved between
 * zones. Most cases start from the shared noon, so one instant can be followed through the text
 * forms, the parser, Unix time and Berlin time. Ticks are 100 nanoseconds, ten million to the
 * second. Results outside the range throw, while a failed TryParse reports false.
 */
#include "velmora/base/time/DateTime.h"

#include "kit/ScopedTimeZone.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Numbers.h"

#include <gtest/gtest.h>

namespace {

const DateTime noon(2025, 1, 31, 12, 0, 0, DateTimeKind::Utc);

} // namespace

TEST(DateTime, HasAWrittenFormForEachUse) {
	// 6300 seconds are 1:45 hours and 1'500'000 ticks are 0.15 seconds, hence 13:45:00.15.
	const DateTime afternoon = noon.AddSeconds(6300) + TimeSpan(1'500'000);
	EXPECT_EQ(noon.ToText(), "2025-01-31T12:00:00Z");
	EXPECT_EQ(afternoon.ToText(), "2025-01-31T13:45:00.15Z");
	EXPECT_EQ(afternoon.As(DateTimeKind::Unspecified).ToText(), "2025-01-31T13:45:00.15");
	EXPECT_EQ(afternoon.ToText(DateForm::Clock), "2025-01-31T13:45:00.1500000Z");
	EXPECT_EQ(afternoon.ToText(DateForm::Seconds), "2025-01-31T13:45:00Z");
	EXPECT_EQ(afternoon.ToText(DateForm::Preferences), "01/31/2025 13:45:00");
	EXPECT_EQ(afternoon.ToText(DateForm::CompactDay), "20250131");
	EXPECT_EQ(afternoon.ToText(DateForm::Day), "2025-01-31");
}

TEST(DateTime, IsReadFromManyForms) {
	// The forms with an offset come back to noon as well: 14:30 less 2:30, and 09:00 plus 3:00.
	// Text without a zone is read as UTC.
	for (const char* text :
		{"2025-01-31T12:00:00Z", "2025-01-31T12:00:00.0000000Z", " 2025-01-31 12:00 ", "2025-01-31t12:00:00.000000000z",
			"2025-01-31T14:30:00+02:30", "2025-01-31T09:00:00-0300", "01/31/2025 12:00:00", "1/31/2025 12:00:00 PM"}) {
		DateTime read;
		ASSERT_TRUE(TryParse(text, read)) << text;
		EXPECT_EQ(read, noon) << text;
		EXPECT_EQ(read.kind(), DateTimeKind::Utc) << text;
	}
	EXPECT_EQ(Parse<DateTime>("20250131"), noon.date());
	for (const DateTime limit : {DateTime::MinValue, DateTime::MaxValue}) {
		EXPECT_EQ(Parse<DateTime>(limit.ToText()), limit);
		// This form drops the fraction of a second, so for MaxValue just the day can be compared.
		EXPECT_EQ(Parse<DateTime>(limit.ToText(DateForm::Preferences)).date(), limit.date());
	}
	// A failed read must leave its target as it was. One of the texts is a valid date whose offset
	// of +01:00 would put it before MinValue.
	DateTime untouched = noon;
	for (const char* text :
		{"", "soon", "2025", "2025-02-29", "2025-13-01", "2025-01-31T24:00:00Z", "2025-01-31T12:00:00Q", "2025-01-31T",
			"2025-01-31 12", "0001-01-01T00:00:00+01:00", "2025-01-31T12:00:00Z 1", "99999999999"}) {
		EXPECT_FALSE(TryParse(text, untouched)) << text;
	}
	EXPECT_EQ(untouched, noon);
}

TEST(DateTime, KnowsTheCalendar) {
	const DateTime leapDay(2024, 2, 29, 23, 59, 58);
	EXPECT_EQ(leapDay.year() * 10000 + leapDay.month() * 100 + leapDay.day(), 20240229);
	EXPECT_EQ(leapDay.dayOfWeek(), DayOfWeek::Thursday);
	// Eleven months back from 31 January 2025 is February 2024, where the day is cut to the 29th.
	EXPECT_EQ(DateTime(2025, 1, 31).AddMonths(-11), DateTime(2024, 2, 29));
	EXPECT_EQ(DateTime(9999, 12, 31, 23, 59, 59) + TimeSpan(9'999'999), DateTime::MaxValue);
	EXPECT_THROW(DateTime(2025, 2, 29), ArgumentException);
	EXPECT_THROW(DateTime::MaxValue + TimeSpan(1), ArgumentException);
	EXPECT_THROW(DateTime::MinValue - TimeSpan::MaxValue, ArgumentException);
}

TEST(DateTime, CutsUnixTimeTowardZero) {
	EXPECT_EQ(DateTime::FromUnixSeconds(1738324800), noon);
	EXPECT_EQ((noon + TimeSpan(9'999'999)).unixSeconds(), 1738324800);
	// 19'999 ticks before the epoch are -1.9999 milliseconds. Cutting gives -1, where rounding
	// down would give -2.
	EXPECT_EQ((DateTime::UnixEpoch - TimeSpan(19'999)).unixMilliseconds(), -1);
	EXPECT_THROW(DateTime::FromUnixSeconds(INT64_MAX), ArgumentException);
}

TEST(DateTime, ChangesBetweenLocalTimeAndUtc) {
	const ScopedTimeZone zone("Europe/Berlin");
	const DateTime local = noon.ToLocal();
	EXPECT_EQ(local.ToText(), "2025-01-31T13:00:00+01:00");
	// Subtraction compares the clock readings, not the instants, so the zone's offset remains as
	// the difference.
	EXPECT_EQ(local - noon, TimeSpan(1, 0, 0));
	// The hours around both changes of the clocks in 2025.
	for (const DateTime change : {DateTime(2025, 3, 30, 1, 0, 0), DateTime(2025, 10, 26, 1, 0, 0)}) {
		// Half an hour after the October change it is 02:30 for the second time that night, and
		// ToUtc must choose this later one.
		for (const double hours : {-2.0, -1.5, 0.5, 1.5}) {
			const DateTime utc = change.AddHours(hours).As(DateTimeKind::Utc);
			EXPECT_EQ(utc.ToLocal().ToUtc(), utc) << utc.ToText();
		}
	}
	// Berlin is ahead of UTC, so the conversion would fall before MinValue. It stops there and
	// does not throw.
	EXPECT_EQ(DateTime::MinValue.As(DateTimeKind::Local).ToUtc(), DateTime::MinValue);
}

TEST(TimeSpan, ReadsWhatItWrites) {
	struct Case {
		TimeSpan span;
		const char* text;
	};
	// With four arguments the first one is days. MinValue lies one tick further from zero than
	// MaxValue, so its digits do not fit a positive span.
	for (const Case& each : {Case{TimeSpan(1, 2, 5), "01:02:05"}, {TimeSpan(-3, -4, 0, 0), "-3.04:00:00"},
			 {TimeSpan(15'000'000), "00:00:01.5000000"}, {TimeSpan::MinValue, "-10675199.02:48:05.4775808"},
			 {TimeSpan::MaxValue, "10675199.02:48:05.4775807"}}) {
		EXPECT_EQ(each.span.ToText(), each.text);
		EXPECT_EQ(Parse<TimeSpan>(each.text), each.span) << each.text;
	}
	EXPECT_EQ(Parse<TimeSpan>("2"), TimeSpan::FromDays(2));
	EXPECT_EQ(Parse<TimeSpan>("10:30"), TimeSpan(10, 30, 0));
	TimeSpan untouched;
	// The last text is one tick beyond MaxValue.
	for (const char* text : {"", "-", "1:", "24:00:00", "00:60", "1.5", "00:00:01.", "10675199.02:48:05.4775808"}) {
		EXPECT_FALSE(TryParse(text, untouched)) << text;
	}
}

TEST(TimeSpan, RefusesToOverflow) {
	EXPECT_EQ(TimeSpan::FromSeconds(4.35).ticks(), 43'500'000);
	EXPECT_EQ(TimeSpan(0, 0, 1) * 0.5, TimeSpan::FromMilliseconds(500));
	EXPECT_THROW(TimeSpan::FromDays(1e9), OverflowException);
	EXPECT_THROW(TimeSpan::FromSeconds(std::nan("")), OverflowException);
	EXPECT_THROW(TimeSpan::MaxValue + TimeSpan(1), OverflowException);
	EXPECT_THROW(-TimeSpan::MinValue, OverflowException);
}

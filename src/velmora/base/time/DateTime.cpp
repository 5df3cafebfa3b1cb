/*
 * Converts between ticks counted from 0001-01-01, calendar dates, Unix time, local time and text.
 * Calendar work is left to std::chrono, which counts days from 1970, so the helpers shift by a
 * fixed number of days in each direction. Dates computed at run time are checked before they are
 * built, and parsing reports failure by its result where the other functions throw. Parsing runs
 * in the order day, time of day, zone, each step adjusting the same tick count.
 */
#include "velmora/base/time/DateTime.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/TextReader.h"
#include "velmora/base/time/SystemClock.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <fmt/format.h>

namespace velmora {

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

// Days from 0001-01-01 to 1970-01-01. UnixEpoch in the header is built from the same number, and
// the two must agree.
static constexpr int DaysBefore1970 = 719'162;
static constexpr std::int64_t SecondsBefore1970 = std::int64_t(DaysBefore1970) * 86'400;

static year_month_day CalendarDay(std::int64_t ticks) {
	// Ticks are not negative, so the division rounds down to the start of the day. Ticks of 0 give
	// day -719,162, which is 0001-01-01.
	return sys_days(days(ticks / TimeSpan::TicksPerDay - DaysBefore1970));
}

static bool IsDay(int year, int month, int day) {
	// The order matters: DaysInMonth is asked only once year and month are known to be in range.
	return year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= DaysInMonth(year, month);
}

// Expects a date that passed IsDay.
static std::int64_t DayTicks(int year, int month, int day) {
	const year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
		std::chrono::day(static_cast<unsigned>(day)));
	return (sys_days(date).time_since_epoch().count() + DaysBefore1970) * TimeSpan::TicksPerDay;
}

[[noreturn]] static void ThrowNoDate() {
	throw ArgumentException("the date does not exist or lies outside the years 1 to 9999");
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) : kind_(kind) {
	if (!IsDay(year, month, day) || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) {
		ThrowNoDate();
	}
	ticks_ = DayTicks(year, month, day) + TimeSpan(hour, minute, second).ticks();
}

DateTime DateTime::FromTicks(std::int64_t ticks, DateTimeKind kind) {
	if (ticks < MinValue.ticks_ || ticks > MaxValue.ticks_) ThrowNoDate();
	// The private constructor checks nothing, so the range test above has to come first.
	return DateTime(ticks, kind);
}

static DateTime FromUnix(std::int64_t count, std::int64_t ticksPerUnit) {
	std::int64_t ticks = 0;
	// Both steps are checked, so a huge count throws instead of wrapping around to a plausible
	// date.
	if (__builtin_mul_overflow(count, ticksPerUnit, &ticks) ||
		__builtin_add_overflow(ticks, DateTime::UnixEpoch.ticks(), &ticks)) {
		ThrowNoDate();
	}
	return DateTime::FromTicks(ticks, DateTimeKind::Utc);
}

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) { return FromUnix(seconds, TimeSpan::TicksPerSecond); }

DateTime DateTime::UtcNow() { return Backdating::UtcNow(); }

DateTime DateTime::Now() { return UtcNow().ToLocal(); }

std::int64_t DateTime::unixSeconds() const { return (*this - UnixEpoch).ticks() / TimeSpan::TicksPerSecond; }

std::int64_t DateTime::unixMilliseconds() const { return (*this - UnixEpoch).ticks() / TimeSpan::TicksPerMillisecond; }

int DateTime::year() const { return static_cast<int>(CalendarDay(ticks_).year()); }

int DateTime::month() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks_).month())); }

int DateTime::day() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks_).day())); }

// Day 0 was a Monday, and the 1 makes Sunday come out as 0. For 1970-01-01, 719,163 % 7 is 4, a
// Thursday.
DayOfWeek DateTime::dayOfWeek() const { return static_cast<DayOfWeek>((ticks_ / TimeSpan::TicksPerDay + 1) % 7); }

DateTime DateTime::AddMonths(int months) const {
	// Counts months from year 0 with January as 0, so that years carry over by division. January
	// 2025 plus 1 is 24,301, which gives year 2025 and month 1 + 1, February.
	const std::int64_t count = std::int64_t(12) * year() + month() - 1 + months;
	const auto newYear = static_cast<int>(count / 12);
	const auto newMonth = static_cast<int>(count % 12) + 1;
	if (!IsDay(newYear, newMonth, 1)) ThrowNoDate();
	// January 31 plus one month becomes February 28 or 29.
	const int newDay = std::min(day(), DaysInMonth(newYear, newMonth));
	return DateTime(DayTicks(newYear, newMonth, newDay), kind_) + timeOfDay();
}

// How far local time is ahead of UTC at a moment given in UTC.
static TimeSpan LocalOffset(std::int64_t utcTicks) {
	const std::time_t seconds = utcTicks / TimeSpan::TicksPerSecond - SecondsBefore1970;
	std::tm local{};
	localtime_r(&seconds, &local);
	// tm_gmtoff is in seconds, positive east of Greenwich, and includes daylight saving at that
	// moment.
	return TimeSpan(0, 0, local.tm_gmtoff);
}

// Clamps, because near the first and last day the converted date may be out of range.
static DateTime Shifted(DateTime date, TimeSpan offset, DateTimeKind kind) {
	const std::int64_t ticks = date.ticks() + offset.ticks();
	return DateTime::FromTicks(std::clamp(ticks, DateTime::MinValue.ticks(), DateTime::MaxValue.ticks()), kind);
}

DateTime DateTime::ToUtc() const {
	if (kind_ == DateTimeKind::Utc) return *this;
	// The offset depends on the UTC time being computed: the first guess may lie across a daylight saving change.
	const TimeSpan guess = LocalOffset(ticks_);
	// Suppose a zone goes from -5 to -4 hours at 07:00 UTC. Local 03:30 that day first gives -5;
	// the offset at 08:30 UTC is then -4, and the result is 07:30 UTC.
	return Shifted(*this, -LocalOffset(ticks_ - guess.ticks()), DateTimeKind::Utc);
}

DateTime DateTime::ToLocal() const {
	return kind_ == DateTimeKind::Local ? *this : Shifted(*this, LocalOffset(ticks_), DateTimeKind::Local);
}

DateTime DateTime::operator+(TimeSpan span) const {
	std::int64_t ticks = 0;
	if (__builtin_add_overflow(ticks_, span.ticks(), &ticks)) ThrowNoDate();
	return FromTicks(ticks, kind_);
}

DateTime DateTime::operator-(TimeSpan span) const {
	std::int64_t ticks = 0;
	if (__builtin_sub_overflow(ticks_, span.ticks(), &ticks)) ThrowNoDate();
	return FromTicks(ticks, kind_);
}

static std::string ZoneText(DateTime date) {
	if (date.kind() == DateTimeKind::Unspecified) return "";
	if (date.kind() == DateTimeKind::Utc) return "Z";
	// Subtraction ignores the kinds, so local minus UTC is the offset itself.
	const TimeSpan offset = date - date.ToUtc();
	const TimeSpan size = offset.Duration();
	return fmt::format("{}{:02}:{:02}", offset < TimeSpan::Zero ? '-' : '+', size.hours(), size.minutes());
}

static std::string FractionText(DateTime date, DateForm form) {
	const std::int64_t fraction = date.ticks() % TimeSpan::TicksPerSecond;
	// A zero fraction must leave here in the Json form, or the trimming below would leave a lone
	// point.
	if (form == DateForm::Seconds || (form == DateForm::Json && fraction == 0)) return "";
	std::string text = fmt::format(".{:07}", fraction);
	// 5,000,000 ticks are written as ".5000000" and shortened to ".5".
	if (form == DateForm::Json) text.resize(text.find_last_not_of('0') + 1);
	return text;
}

// The three forms returned inside the switch carry neither fraction nor zone, so reading them back
// gives UTC whatever the kind was.
std::string DateTime::ToText(DateForm form) const {
	switch (form) {
	case DateForm::Preferences:
		return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", month(), day(), year(), hour(), minute(), second());
	case DateForm::CompactDay: return fmt::format("{:04}{:02}{:02}", year(), month(), day());
	case DateForm::Day: return fmt::format("{:04}-{:02}-{:02}", year(), month(), day());
	case DateForm::Json:
	case DateForm::Clock:
	case DateForm::Seconds: break;
	}
	return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}{}{}", year(), month(), day(), hour(), minute(), second(),
		FractionText(*this, form), ZoneText(*this));
}

int DaysInMonth(int year, int month) {
	// Knows leap years: February 2024 gives 29. The month must be from 1 to 12.
	const std::chrono::year_month_day_last last(
		std::chrono::year(year), std::chrono::month_day_last(std::chrono::month(static_cast<unsigned>(month))));
	return static_cast<int>(static_cast<unsigned>(last.day()));
}

// Year first, or month first as in 01/31/2025, or eight digits in a row.
static bool ReadDay(TextReader& reader, std::int64_t& ticks) {
	int first = 0;
	int second = 0;
	int third = 0;
	if (!reader.Number(first, 8)) return false;
	bool isYearLast = false;
	// More than four digits can only be a date without separators: 20250131 splits into 31, 1 and
	// 2025.
	if (first > 9999) {
		third = first % 100;
		second = first / 100 % 100;
		first /= 10'000;
	} else {
		// The same separator is required both times, so "2025-01/31" fails.
		const char separator = reader.next() == '/' ? '/' : '-';
		if (!reader.Take(separator) || !reader.Number(second, 2) || !reader.Take(separator) ||
			!reader.Number(third, 4)) {
			return false;
		}
		// With slashes the first number decides: 01/31/2025 has the month first, while 2025/01/31
		// starts with a number above 12 and is read year first.
		isYearLast = separator == '/' && first <= 12;
	}
	const int year = isYearLast ? third : first;
	const int month = isYearLast ? first : second;
	const int day = isYearLast ? second : third;
	if (!IsDay(year, month, day)) return false;
	ticks = DayTicks(year, month, day);
	return true;
}

// Adds to the ticks of the day already read, and only after the whole time has proved valid.
static bool ReadTimeOfDay(TextReader& reader, std::int64_t& ticks) {
	int hour = 0;
	int minute = 0;
	int second = 0;
	int fraction = 0;
	if (!reader.Number(hour, 2) || !reader.Take(':') || !reader.Number(minute, 2)) return false;
	// Seconds may be missing, but a second colon must be followed by them.
	if (reader.Take(':') && !(reader.Number(second, 2) && reader.Fraction(fraction))) return false;
	reader.Take(' ');
	const bool isAfternoon = reader.TakeWord("PM");
	// A failed TakeWord leaves the text in place, so AM can be tried after PM.
	if (isAfternoon || reader.TakeWord("AM")) {
		if (hour < 1 || hour > 12) return false;
		// 12 AM becomes 0, 12 PM stays 12 and 1 PM becomes 13.
		hour = hour % 12 + (isAfternoon ? 12 : 0);
	}
	if (hour > 23 || minute > 59 || second > 59) return false;
	ticks += TimeSpan(hour, minute, second).ticks() + fraction;
	return true;
}

static bool ReadZone(TextReader& reader, std::int64_t& ticks) {
	reader.Take(' ');
	// No zone at all counts as UTC, so the ticks stay as they are.
	if (reader.atEnd() || reader.TakeWord("Z")) return true;
	const bool isBehind = reader.Take('-');
	int hours = 0;
	int minutes = 0;
	if ((!isBehind && !reader.Take('+')) || !reader.Number(hours, 4)) return false;
	// An offset without a colon arrives as one number: +0530 is read as 530 and split into 5 hours
	// and 30 minutes.
	if (hours >= 100) {
		minutes = hours % 100;
		hours /= 100;
	} else if (reader.Take(':') && !reader.Number(minutes, 2)) {
		return false;
	}
	if (hours > 14 || minutes > 59) return false;
	const std::int64_t offset = TimeSpan(hours, minutes, 0).ticks();
	// Local time ahead of UTC has to go back: 12:00+02:00 is 10:00 UTC.
	ticks += isBehind ? offset : -offset;
	return true;
}

bool TryParse(std::string_view text, DateTime& value) {
	TextReader reader(text);
	std::int64_t ticks = 0;
	if (!ReadDay(reader, ticks)) return false;
	if (reader.TakeWord("T") || reader.Take(' ')) {
		if (!ReadTimeOfDay(reader, ticks) || !ReadZone(reader, ticks)) return false;
	}
	// The range is tested after the zone, because an offset can push a valid day out of it:
	// 0001-01-01T00:00+01:00 lies before the first tick. Without this test FromTicks would throw.
	if (!reader.atEnd() || ticks < DateTime::MinValue.ticks() || ticks > DateTime::MaxValue.ticks()) return false;
	value = DateTime::FromTicks(ticks, DateTimeKind::Utc);
	return true;
}

} // namespace velmora

#pragma once

#include "velmora/base/time/TimeSpan.h"

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace velmora {

enum class DateTimeKind : std::uint8_t { Unspecified, Utc, Local };
enum class DayOfWeek : std::uint8_t { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// The string formats of a date. The first three are ISO 8601: they end in Z for UTC, and in the offset for local time.
enum class DateForm : std::uint8_t {
	Json,        // 2025-01-31T12:00:00Z, with up to seven digits of a fraction
	Clock,       // the same, always with seven digits: stored clocks
	Seconds,     // the same, whole seconds: service headers and logs
	Preferences, // 01/31/2025 13:45:00
	CompactDay,  // 20250131
	Day,   // 2025-01-31
};

// A date and time of day from 0001-01-01 to 9999-12-31, in ticks of 100 nanoseconds. Its kind affects only formatting
// and conversion: comparing and subtracting ignore it. Results out of range throw ArgumentException.
//
// UtcNow is the device's clock (velmora/base/time/SystemClock.h). Game rules ask the app's clock instead, which
// services can set.
class DateTime {
public:
	static const DateTime MinValue;
	static const DateTime MaxValue;
	static const DateTime UnixEpoch;

	constexpr DateTime() = default;
	DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
		DateTimeKind kind = DateTimeKind::Unspecified);

	static DateTime FromTicks(std::int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
	static DateTime FromUnixSeconds(std::int64_t seconds);
	static DateTime UtcNow();
	static DateTime Now();

	constexpr std::int64_t ticks() const { return ticks_; }
	constexpr DateTimeKind kind() const { return kind_; }
	// Unix time, truncated toward zero.
	std::int64_t unixSeconds() const;
	std::int64_t unixMilliseconds() const;

	int year() const;
	int month() const;
	int day() const;
	DayOfWeek dayOfWeek() const;
	int hour() const { return timeOfDay().hours(); }
	int minute() const { return timeOfDay().minutes(); }
	int second() const { return timeOfDay().seconds(); }
	int millisecond() const { return timeOfDay().milliseconds(); }
	constexpr TimeSpan timeOfDay() const { return TimeSpan(ticks_ % TimeSpan::TicksPerDay); }
	// Midnight of the same day.
	constexpr DateTime date() const { return DateTime(ticks_ - ticks_ % TimeSpan::TicksPerDay, kind_); }

	DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
	DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
	DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
	DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
	// The same day of another month, or that month's last day.
	DateTime AddMonths(int months) const;

	// The same ticks with another kind; nothing is converted.
	constexpr DateTime As(DateTimeKind kind) const { return DateTime(ticks_, kind); }
	// Time zone conversion. An unspecified date counts as local for ToUtc and as UTC for ToLocal.
	DateTime ToUtc() const;
	DateTime ToLocal() const;

	DateTime operator+(TimeSpan span) const;
	DateTime operator-(TimeSpan span) const;
	constexpr TimeSpan operator-(DateTime other) const { return TimeSpan(ticks_ - other.ticks_); }
	DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
	DateTime& operator-=(TimeSpan span) { return *this = *this - span; }

	friend constexpr bool operator==(DateTime left, DateTime right) { return left.ticks_ == right.ticks_; }
	friend constexpr auto operator<=>(DateTime left, DateTime right) { return left.ticks_ <=> right.ticks_; }

	std::string ToText(DateForm form = DateForm::Json) const;

private:
	constexpr DateTime(std::int64_t ticks, DateTimeKind kind) : ticks_(ticks), kind_(kind) {}

	std::int64_t ticks_ = 0;
	DateTimeKind kind_ = DateTimeKind::Unspecified;
};

inline constexpr DateTime DateTime::MinValue{};
inline constexpr DateTime DateTime::MaxValue{3'652'059 * TimeSpan::TicksPerDay - 1, DateTimeKind::Unspecified};
inline constexpr DateTime DateTime::UnixEpoch{719'162 * TimeSpan::TicksPerDay, DateTimeKind::Utc};

int DaysInMonth(int year, int month);

// Parses every format that ToText writes, and variants: a space for the T, a date alone, no seconds, no leading zeros,
// any length of fraction, AM and PM. The result is UTC: an offset is applied, and a text without a zone counts as UTC.
bool TryParse(std::string_view text, DateTime& value);

} // namespace velmora

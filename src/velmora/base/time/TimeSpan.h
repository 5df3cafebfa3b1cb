/*
 * Holds a length of time as a single signed tick count, from which the components and totals are
 * computed on request. The tick constructor, the accessors, the ratio and the comparisons also
 * work at compile time. Operations that yield another span are checked for overflow and are not
 * constexpr. Spans are small values: they are passed by copy and share no state.
 */
#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace velmora {

// A duration, in ticks of 100 nanoseconds. Results out of range throw OverflowException.
class TimeSpan {
public:
	// Each unit is a multiple of the one before, up to 864,000,000,000 ticks in a day.
	static constexpr std::int64_t TicksPerMillisecond = 10'000;
	static constexpr std::int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
	static constexpr std::int64_t TicksPerMinute = 60 * TicksPerSecond;
	static constexpr std::int64_t TicksPerHour = 60 * TicksPerMinute;
	static constexpr std::int64_t TicksPerDay = 24 * TicksPerHour;

	// Only declared here, since the class is still incomplete inside its own body. The constexpr
	// definitions follow it.
	static const TimeSpan Zero;
	static const TimeSpan MinValue;
	static const TimeSpan MaxValue;

	constexpr TimeSpan() = default;
	// Explicit, so that a bare number does not silently turn into ticks. The number of arguments
	// decides their meaning: one is ticks, three start with hours, four or five with days.
	constexpr explicit TimeSpan(std::int64_t ticks) : ticks_(ticks) {}
	TimeSpan(std::int64_t hours, std::int64_t minutes, std::int64_t seconds);
	TimeSpan(std::int64_t days, std::int64_t hours, std::int64_t minutes, std::int64_t seconds,
		std::int64_t milliseconds = 0);

	static TimeSpan FromDays(double days);
	static TimeSpan FromHours(double hours);
	static TimeSpan FromMinutes(double minutes);
	static TimeSpan FromSeconds(double seconds);
	static TimeSpan FromMilliseconds(double milliseconds);

	constexpr std::int64_t ticks() const { return ticks_; }

	// The components, as they stand in the text form: 3,725 seconds are 1 hour, 2 minutes and 5 seconds.
	constexpr int days() const { return static_cast<int>(ticks_ / TicksPerDay); }
	// Division truncates toward zero and the remainder keeps the sign, so minus 90 minutes has
	// hours -1 and minutes -30.
	constexpr int hours() const { return static_cast<int>(ticks_ / TicksPerHour % 24); }
	constexpr int minutes() const { return static_cast<int>(ticks_ / TicksPerMinute % 60); }
	constexpr int seconds() const { return static_cast<int>(ticks_ / TicksPerSecond % 60); }
	constexpr int milliseconds() const { return static_cast<int>(ticks_ / TicksPerMillisecond % 1000); }

	// The whole length in one unit, with its fraction.
	constexpr double totalDays() const { return static_cast<double>(ticks_) / TicksPerDay; }
	// 5,400 seconds give 1.5 here, while hours() gives 1.
	constexpr double totalHours() const { return static_cast<double>(ticks_) / TicksPerHour; }
	constexpr double totalSeconds() const { return static_cast<double>(ticks_) / TicksPerSecond; }
	constexpr double totalMilliseconds() const { return static_cast<double>(ticks_) / TicksPerMillisecond; }

	TimeSpan operator-() const;
	TimeSpan operator+(TimeSpan other) const;
	TimeSpan operator-(TimeSpan other) const;
	TimeSpan operator*(double factor) const;
	TimeSpan operator/(double divisor) const;
	// How many times the other span fits into this one: 90 seconds by 60 seconds is 1.5. A zero
	// span as divisor gives infinity or NaN and does not throw.
	constexpr double operator/(TimeSpan other) const {
		return static_cast<double>(ticks_) / static_cast<double>(other.ticks_);
	}
	// The sum is complete before it is assigned, so an overflow throws and leaves this span as it
	// was.
	TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
	TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
	// Throws for MinValue, whose negative does not fit.
	TimeSpan Duration() const { return ticks_ < 0 ? -*this : *this; }

	friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;

	// [-][d.]hh:mm:ss[.fffffff]
	std::string ToText() const;

private:
	std::int64_t ticks_ = 0;
};

inline constexpr TimeSpan TimeSpan::Zero{};
inline constexpr TimeSpan TimeSpan::MinValue{INT64_MIN};
inline constexpr TimeSpan TimeSpan::MaxValue{INT64_MAX};

// Reads the form that ToText writes, also without seconds (hh:mm) or as a number of days.
bool TryParse(std::string_view text, TimeSpan& value);

} // namespace velmora

/*
 * Does the arithmetic on tick counts and converts them to and from text. Work in floating point
 * goes through FromUnits, work in integers through the overflow builtins, and both end in Checked,
 * which throws when the result does not fit. TryParse reports the same condition by returning
 * false, and writes its output only on success.
 */
#include "velmora/base/time/TimeSpan.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/TextReader.h"

#include <cmath>
#include <fmt/format.h>

namespace velmora {

static TimeSpan Checked(bool overflowed, std::int64_t ticks) {
	if (overflowed) throw OverflowException("the time span is too long");
	return TimeSpan(ticks);
}

// Rounds to a whole tick, by default halves to the even one: 5 ticks divided by 2 are 2.5 and
// become 2.
static TimeSpan FromUnits(double count, double ticksPerUnit) {
	const double ticks = std::nearbyint(count * ticksPerUnit);
	// 2^63 is one more than the largest tick count, hence the strict upper bound. NaN fails both
	// comparisons and so counts as an overflow. The cast is made only for a value that fits, as it
	// is undefined otherwise.
	const bool fits = ticks >= -0x1p63 && ticks < 0x1p63;
	return Checked(!fits, fits ? static_cast<std::int64_t>(ticks) : 0);
}

static std::int64_t Seconds(std::int64_t days, std::int64_t hours, std::int64_t minutes, std::int64_t seconds) {
	return ((days * 24 + hours) * 60 + minutes) * 60 + seconds;
}

TimeSpan::TimeSpan(std::int64_t hours, std::int64_t minutes, std::int64_t seconds)
	: TimeSpan(0, hours, minutes, seconds) {}

TimeSpan::TimeSpan(
	std::int64_t days, std::int64_t hours, std::int64_t minutes, std::int64_t seconds, std::int64_t milliseconds) {
	std::int64_t ticks = 0;
	const bool overflowed = __builtin_mul_overflow(Seconds(days, hours, minutes, seconds), TicksPerSecond, &ticks) ||
		__builtin_add_overflow(ticks, milliseconds * TicksPerMillisecond, &ticks);
	*this = Checked(overflowed, ticks);
}

TimeSpan TimeSpan::FromDays(double days) { return FromUnits(days, TicksPerDay); }

TimeSpan TimeSpan::FromHours(double hours) { return FromUnits(hours, TicksPerHour); }

TimeSpan TimeSpan::FromMinutes(double minutes) { return FromUnits(minutes, TicksPerMinute); }

TimeSpan TimeSpan::FromSeconds(double seconds) { return FromUnits(seconds, TicksPerSecond); }

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return FromUnits(milliseconds, TicksPerMillisecond); }

// Subtracting from zero brings in the overflow check: MinValue has no positive counterpart and
// throws.
TimeSpan TimeSpan::operator-() const { return Zero - *this; }

TimeSpan TimeSpan::operator+(TimeSpan other) const {
	std::int64_t sum = 0;
	const bool overflowed = __builtin_add_overflow(ticks_, other.ticks_, &sum);
	return Checked(overflowed, sum);
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
	std::int64_t difference = 0;
	const bool overflowed = __builtin_sub_overflow(ticks_, other.ticks_, &difference);
	return Checked(overflowed, difference);
}

// The ticks pass through a double, so spans beyond 2^53 ticks (about 28 years) can lose their last
// digits, even with a factor of 1.
TimeSpan TimeSpan::operator*(double factor) const { return FromUnits(factor, static_cast<double>(ticks_)); }

// A zero divisor gives infinity or NaN, which FromUnits turns into an OverflowException.
TimeSpan TimeSpan::operator/(double divisor) const { return FromUnits(static_cast<double>(ticks_) / divisor, 1); }

std::string TimeSpan::ToText() const {
	// Negated as unsigned, because the magnitude of MinValue, 2^63, does not fit the signed type.
	const std::uint64_t length = ticks_ < 0 ? 0 - static_cast<std::uint64_t>(ticks_)
											: static_cast<std::uint64_t>(ticks_);
	const std::uint64_t seconds = length / TicksPerSecond;
	const std::uint64_t days = length / TicksPerDay;
	const std::uint64_t fraction = length % TicksPerSecond;

	std::string text = ticks_ < 0 ? "-" : "";
	text += days ? fmt::format("{}.", days) : "";
	// Whole days are already written, so the hours wrap at 24: 937,845,000,000 ticks become
	// 1.02:03:04.5000000.
	text += fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
	return text + (fraction ? fmt::format(".{:07}", fraction) : "");
}

bool TryParse(std::string_view text, TimeSpan& value) {
	TextReader reader(text);
	const bool isNegative = reader.Take('-');
	int days = 0;
	int hours = 0;
	int minutes = 0;
	int seconds = 0;
	int fraction = 0;
	// Whether the first number means days or hours shows only in what follows: 7 is seven days,
	// 7:30 is hours and minutes, and in 1.02:03 the 1 moves to the days.
	if (!reader.Number(hours, 8)) return false;
	if (reader.atEnd()) {
		std::swap(days, hours);
	} else {
		if (reader.Take('.')) {
			days = hours;
			if (!reader.Number(hours, 2)) return false;
		}
		if (!reader.Take(':') || !reader.Number(minutes, 2)) return false;
		if (reader.Take(':') && !(reader.Number(seconds, 2) && reader.Fraction(fraction))) return false;
	}
	// Days have no limit here, but 24:00 is refused where 1.00:00 is accepted.
	if (!reader.atEnd() || hours > 23 || minutes > 59 || seconds > 59) return false;

	const std::int64_t whole = Seconds(days, hours, minutes, seconds);
	// The sign is applied to each part before they are combined, so that a negative span can reach
	// MinValue without first overflowing as a positive one.
	const std::int64_t sign = isNegative ? -1 : 1;
	std::int64_t ticks = 0;
	if (__builtin_mul_overflow(sign * whole, TimeSpan::TicksPerSecond, &ticks) ||
		__builtin_add_overflow(ticks, sign * fraction, &ticks)) {
		return false;
	}
	value = TimeSpan(ticks);
	return true;
}

} // namespace velmora

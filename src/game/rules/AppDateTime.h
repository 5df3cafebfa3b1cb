#pragma once

#include "base/time/DateTime.h"

#include <functional>

// The clock of all game rules: the platform's trusted one, which setting the device's clock cannot deceive. Main
// thread only.
class AppDateTime {
public:
	static DateTime UtcNow();
	// For tests; none brings back the trusted clock.
	static void SetSource(std::function<DateTime()> source);
};

// Midnight of the same day. Both are plain dates, of no time zone.
DateTime ToDate(DateTime date);
DateTime AppToday();

// Seconds since 1970, to the nearest; half a second goes to the even one.
std::int64_t AsUnixSeconds(DateTime date);

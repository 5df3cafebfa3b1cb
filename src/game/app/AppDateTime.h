#pragma once

#include "base/DateTime.h"

#include <functional>

// The clock of all game rules. The platform's trusted clock answers once the boot has set it; until then, and after the
// source was set to none, it is the device's own.
class AppDateTime {
public:
	static DateTime UtcNow();
	static void SetSource(std::function<DateTime()> source);
};

// Seconds since 1970, to the nearest; half a second goes to the even one.
std::int64_t AsUnixSeconds(DateTime date);

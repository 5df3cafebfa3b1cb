#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Task.h"

#include <functional>

namespace critters {

// The clock for all game rules. It uses the platform's trusted time, so players cannot cheat by changing the device's
// clock. Only for the main thread.
class AppDateTime {
public:
	static DateTime UtcNow();
	// False while the clock stands still, because no time server has answered yet. It then jumps to the true time.
	static bool isTrusted();
	// Waits until the clock shows this time, for at least one frame. A Delay would count frame time, which stops while
	// the app is in the background or the machine sleeps.
	static Task<> Until(DateTime time, CancellationToken cancellation);
	// Replaces the clock in tests. An empty function restores the trusted time.
	static void SetSource(std::function<DateTime()> source);
};

// The start of the same day. Both results have no time zone.
DateTime ToDate(DateTime date);
DateTime AppToday();

// Seconds since 1970. Rounded to the nearest integer, halves to the even one.
std::int64_t AsUnixSeconds(DateTime date);

} // namespace critters

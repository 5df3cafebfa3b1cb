#pragma once

#include "base/time/SystemClock.h"

#include <limits>

namespace Velmora::Sampler {

// Limits an expensive reading to once in an interval of real time. The first one is due at once.
class Throttle {
public:
	explicit Throttle(double intervalInSeconds) : interval(intervalInSeconds) {}

	// Starts the next interval when it answers true.
	bool IsDue() {
		const double now = SystemClock::Current().runningTime();
		if (now <= nextTime) return false;
		nextTime = now + interval;
		return true;
	}

private:
	double interval;
	double nextTime = std::numeric_limits<double>::lowest();
};

} // namespace Velmora::Sampler

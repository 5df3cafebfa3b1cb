#pragma once

#include "velmora/base/time/SystemClock.h"

#include <limits>

namespace velmora::Sampler {

// Throttling: allows an expensive operation once per interval of real time. The first call is allowed immediately.
class Throttle {
public:
	explicit Throttle(double intervalInSeconds) : interval(intervalInSeconds) {}

	// If it returns true, a new interval starts.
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

} // namespace velmora::Sampler

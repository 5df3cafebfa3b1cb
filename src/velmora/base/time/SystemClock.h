#pragma once

#include "velmora/base/time/DateTime.h"

namespace velmora {

// The system's wall clock and monotonic clock, from which all other clocks derive. Thread-safe. DateTime::UtcNow reads
// it too, so a test controls all time by installing a fake (tests/kit/TestClock.h).
class SystemClock {
public:
	virtual ~SystemClock() = default;
	// The wall clock, which the user can change.
	virtual DateTime utcNow() const;
	// Monotonic seconds since the program started. It keeps running while no frames do.
	virtual double runningTime() const;

	static const SystemClock& Current();
	// Null restores the real clock.
	static void Use(const SystemClock* clock);
};

// While one exists, DateTime::UtcNow gives an earlier moment on all threads, so that what is told late is dated as of
// then. Only for the main thread, and one at a time.
class Backdating {
public:
	explicit Backdating(DateTime moment);
	~Backdating();
	Backdating(const Backdating&) = delete;
	Backdating& operator=(const Backdating&) = delete;

	// The present time, unless something is backdated.
	static DateTime UtcNow();
};

// Measures real time from when it was made or last restarted.
class Stopwatch {
public:
	double seconds() const { return SystemClock::Current().runningTime() - start; }
	void Restart() { *this = {}; }

private:
	double start = SystemClock::Current().runningTime();
};

} // namespace velmora

#pragma once

#include "base/time/DateTime.h"

// The machine's clocks, from which all others are reckoned. Any thread may read them. DateTime::UtcNow asks here too,
// so a test has all time in its hands by putting a clock of its own in place (tests/kit/TestClock.h).
class SystemClock {
public:
	virtual ~SystemClock() = default;
	// The wall clock, which anybody may set.
	virtual DateTime utcNow() const;
	// Seconds since the program started. It cannot be set and goes on while no frames run.
	virtual double runningTime() const;

	static const SystemClock& Current();
	// Null brings back the machine's own.
	static void Use(const SystemClock* clock);
};

// Measures real time from when it was made or last restarted.
class Stopwatch {
public:
	double seconds() const { return SystemClock::Current().runningTime() - start; }
	void Restart() { *this = {}; }

private:
	double start = SystemClock::Current().runningTime();
};

#pragma once

#include "velmora/base/time/SystemClock.h"

// Replaces the system's clock while it exists. Time passes only when the test advances it.
class TestClock : public SystemClock {
public:
	TestClock() { Use(this); }
	~TestClock() override { Use(nullptr); }
	TestClock(const TestClock&) = delete;
	TestClock& operator=(const TestClock&) = delete;

	DateTime now = DateTime(2025, 6, 1, 12, 0, 0, DateTimeKind::Utc);
	double running = 1000;

	void Pass(double seconds) {
		now = now.AddSeconds(seconds);
		running += seconds;
	}

	DateTime utcNow() const override { return now; }
	double runningTime() const override { return running; }
};

#pragma once

#include <ctime>

// The processor time of the calling thread. Frames of the test player are measured by it, because that player waits in
// each frame for the workers that unpack pictures, which the real game does not.
inline double MainThreadSeconds() {
	timespec time{};
	::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
	return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

#pragma once

#include "engine/MainThread.h"

#include <chrono>
#include <thread>

// Runs what other threads hand over until the test holds. False when it does not within some seconds of real time.
template<class Test>
bool RunUntil(Test test, double seconds = 10) {
	const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
	for (MainThread::RunPosted(); !test(); MainThread::RunPosted()) {
		if (std::chrono::steady_clock::now() > end) return false;
		std::this_thread::sleep_for(std::chrono::microseconds(200));
	}
	return true;
}

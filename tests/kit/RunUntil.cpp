#include "kit/RunUntil.h"

#include "velmora/engine/Engine.h"
#include "velmora/engine/tasks/MainThread.h"

#include <chrono>
#include <thread>

static bool Repeat(const std::function<void()>& step, const std::function<bool()>& test) {
	const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(5);
	for (; !test(); step()) {
		if (std::chrono::steady_clock::now() > end) return false;
		std::this_thread::sleep_for(std::chrono::microseconds(100));
	}
	return true;
}

bool RunUntil(const std::function<bool()>& test) {
	MainThread::RunPosted();
	return Repeat(&MainThread::RunPosted, test);
}

bool StepUntil(Engine& engine, double frame, const std::function<bool()>& test) {
	return Repeat([&] { engine.Step(frame); }, test);
}

#pragma once

#include <functional>

namespace velmora {
class Engine;
}

// Both run until the condition is true, and return false after a timeout. They use real time, for tests with other
// threads.

// Runs the work that other threads post to the main thread.
[[nodiscard]] bool RunUntil(const std::function<bool()>& test);
// Runs frames of the given length as fast as possible.
[[nodiscard]] bool StepUntil(Engine& engine, double frame, const std::function<bool()>& test);

#pragma once

#include <functional>

class Engine;

// Other threads need real time. Both go on until the test holds; false when it does not within many seconds.

// Runs what other threads hand over.
[[nodiscard]] bool RunUntil(const std::function<bool()>& test);
// Plays frames of this length, as fast as they go.
[[nodiscard]] bool StepUntil(Engine& engine, double frame, const std::function<bool()>& test);

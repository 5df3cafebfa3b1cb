#pragma once

#include <functional>

// Seconds of real time since the application started. Unlike the wall clock nobody can set it, and unlike frame time it
// goes on while no frames run.
class RunningTime {
public:
	static double Seconds();
	// For tests; none brings back the real one.
	static void SetSource(std::function<double()> source);
};

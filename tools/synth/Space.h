#pragma once

#include <cstddef>
#include <vector>

namespace Synth {

struct Stereo {
	std::vector<double> left;
	std::vector<double> right;
};

struct SpaceSettings {
	std::size_t echoDelay = 1; // samples
	double echoAgain = 0;
	double roomSeconds = .35;
	double roomBrightness = 2500;
	bool loop = false; // runs twice, so that the end rings into the start
};

// Adds an echo of one bus and a room around the other.
void AddSpace(Stereo& sound, const std::vector<double>& echoBus, const std::vector<double>& roomBus,
	const SpaceSettings& settings);

} // namespace Synth

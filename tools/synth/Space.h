#pragma once

#include <cstddef>
#include <vector>

namespace Synth {

// The two channels of a stereo signal, of equal length.
struct Stereo {
	std::vector<double> left;
	std::vector<double> right;
};

// The parameters of echo and reverb: delay and feedback, decay time, and the damping filter's cutoff in Hz.
struct SpaceSettings {
	std::size_t echoDelay = 1; // samples
	double echoAgain = 0;
	double roomSeconds = .35;
	double roomBrightness = 2500;
	bool loop = false; // processes the signal twice, so that the tail wraps around to the start
};

// Mixes two send effects into the sound: a ping-pong delay of the echo bus and a reverb of the room bus.
void AddSpace(Stereo& sound, const std::vector<double>& echoBus, const std::vector<double>& roomBus,
	const SpaceSettings& settings);

} // namespace Synth

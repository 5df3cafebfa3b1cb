/*
 * Adds echo and reverb to a stereo sound one sample at a time, reading both buses at the same
 * index, so they must be at least as long as the sound. Each step first reads what leaves the
 * delay lines, then overwrites those places with new input plus feedback. For a loop, the first
 * round only fills the lines, and the second mixes their output in.
 */
#include "Space.h"

#include "Sing.h"

#include <cmath>
#include <numbers>

namespace Synth {
namespace {

// A ring buffer that delays a signal by a fixed number of samples.
struct DelayLine {
	explicit DelayLine(std::size_t length) : samples(length) {}

	double& Here() { return samples[at]; }

	void Step() { at = at + 1 == samples.size() ? 0 : at + 1; }

	std::vector<double> samples;
	std::size_t at = 0;
};

// One of the four delay lines of the reverb's feedback delay network, damped by a one-pole low-pass filter.
struct CombFilter {
	// Each pass scales by keep, which adds up to a fall of 60 dB in roomSeconds: 0.0297 s in a
	// room of 0.35 s gives about 0.56. The member delay must be declared before keep, which uses
	// its length.
	CombFilter(double seconds, double roomSeconds)
		: delay(static_cast<std::size_t>(Rate * seconds)),
		  keep(std::pow(10., -3. * static_cast<double>(delay.samples.size()) / Rate / roomSeconds)) {}

	void Hear(double soft) { dull += soft * (delay.Here() - dull); }

	void Feed(double input) {
		delay.Here() = keep * (input + dull);
		delay.Step();
	}

	DelayLine delay;
	double keep;
	double dull = 0;
};

} // namespace

void AddSpace(Stereo& sound, const std::vector<double>& echoBus, const std::vector<double>& roomBus,
	const SpaceSettings& settings) {
	DelayLine echoLeft(settings.echoDelay);
	DelayLine echoRight(settings.echoDelay);
	double dark = 0;
	CombFilter a(.0297, settings.roomSeconds);
	CombFilter b(.0371, settings.roomSeconds);
	CombFilter c(.0411, settings.roomSeconds);
	CombFilter d(.0437, settings.roomSeconds);
	const double soft = 1 - std::exp(-2 * std::numbers::pi * settings.roomBrightness / Rate);

	for (int rounds = settings.loop ? 2 : 1; rounds > 0; --rounds) {
		for (std::size_t i = 0; i < sound.left.size(); ++i) {
			const double left = echoLeft.Here();
			const double right = echoRight.Here();
			dark += .5 * (right - dark);
			// The bus enters on the left only. A click of 1 sounds left after one echoDelay and
			// right, at 0.8, after two.
			echoLeft.Here() = echoBus[i] + settings.echoAgain * dark;
			echoRight.Here() = left * .8;
			echoLeft.Step();
			echoRight.Step();

			a.Hear(soft);
			b.Hear(soft);
			c.Hear(soft);
			d.Hear(soft);
			// Taking half the sum from each line mixes the four without adding energy: 1, 0, 0, 0
			// becomes 0.5, -0.5, -0.5, -0.5. All four must have heard before any is fed.
			const double input = roomBus[i] - .5 * (a.dull + b.dull + c.dull + d.dull);
			const double roomLeft = a.dull - c.dull;
			const double roomRight = b.dull - d.dull;
			a.Feed(input);
			b.Feed(input);
			c.Feed(input);
			d.Feed(input);
			if (rounds == 1) {
				sound.left[i] += left + roomLeft;
				sound.right[i] += right + roomRight;
			}
		}
	}
}

} // namespace Synth

/*
 * Synthesizes one note by adding up partials and noise. Sing adapts the partials to the pitch,
 * sizes the buffer for the held time and the release, and has the Add functions sum into it. Shape
 * must come last, as its envelope and gain apply to the whole sum. Voices with vibrato or glide
 * use AddBent, with phases that Bend computes once for all partials; others use AddStraight, which
 * is cheaper but cannot change its pitch.
 */
#include "Sing.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace Synth {
namespace {

constexpr double Turn = 2 * std::numbers::pi;
constexpr double HighestTone = 9000; // Hz

// The per-sample factor of an exponential decay that loses 60 dB in `fall` seconds.
double KeepOf(double fall) { return fall > 0 ? std::pow(10., -3 / (fall * Rate)) : 1.; }

std::size_t Audible(double fall, std::size_t total) {
	// After 1.2 times the fall a tone has lost 72 dB, and computing the rest is spared. A fall of
	// 0 sustains to the end.
	return fall > 0 ? std::min(total, static_cast<std::size_t>(1.2 * fall * Rate)) : total;
}

std::vector<Tone> TonesOf(const Voice& voice) {
	auto tones = voice.tones;
	for (double k = 1; k <= voice.stringTones; ++k) {
		// Plucking at a point silences the harmonics that have a node there: a place of .5 removes
		// the even ones. Higher harmonics also die sooner, the sixth in a third of the time.
		const double amount = std::abs(std::sin(std::numbers::pi * k * voice.stringPlace)) / std::pow(k, 1.1);
		tones.push_back({k, amount, voice.stringFall / (1 + .4 * (k - 1))});
	}
	return tones;
}

// The phase of the fundamental at each sample, in cycles, with vibrato and glide. The pitch is updated every 32
// samples.
std::vector<double> Bend(const Voice& voice, double frequency, std::size_t total) {
	std::vector<double> turns(total);
	double turn = 0;
	double step = 0;
	for (std::size_t i = 0; i < total; ++i) {
		if (i % 32 == 0) {
			const double time = static_cast<double>(i) / Rate;
			// The vibrato grows to full depth over the first third of a second. Both depths are in
			// semitones, hence the division by 12 below.
			const double vibrato = voice.vibratoDepth * std::min(1., time * 3) *
				std::sin(Turn * voice.vibratoSpeed * time);
			const double glide = voice.glideDepth != 0 ? voice.glideDepth * std::exp(-time / voice.glideSeconds) : 0;
			step = frequency * std::exp2((glide + vibrato) / 12) / Rate;
		}
		// Adding up the steps keeps the phase continuous when the pitch changes; computing it from
		// time and frequency would cause clicks.
		turns[i] = turn;
		turn += step;
	}
	return turns;
}

void AddBent(std::vector<double>& out, const std::vector<double>& turns, const Tone& tone) {
	const std::size_t count = Audible(tone.fall, out.size());
	const double keep = KeepOf(tone.fall);
	double level = tone.amount;
	for (std::size_t i = 0; i < count; ++i) {
		out[i] += level * std::sin(Turn * tone.ratio * turns[i]);
		level *= keep;
	}
}

// A damped sine at a fixed pitch, as a two-pole resonator: each sample follows from the two before it, without calling
// sin.
void AddStraight(std::vector<double>& out, double frequency, const Tone& tone) {
	const std::size_t count = Audible(tone.fall, out.size());
	const double keep = KeepOf(tone.fall);
	const double angle = Turn * frequency * tone.ratio / Rate;
	const double forward = 2 * keep * std::cos(angle);
	const double back = keep * keep;
	// The recurrence needs the first two samples of the decaying sine: 0, and one step of decay
	// times the sine of the angle.
	double now = 0;
	double next = tone.amount * keep * std::sin(angle);
	for (std::size_t i = 0; i < count; ++i) {
		out[i] += now;
		const double after = forward * next - back * now;
		now = next;
		next = after;
	}
}

// White noise from a linear congruential generator, band-passed and decaying.
void AddNoise(std::vector<double>& out, const Voice& voice) {
	const std::size_t count = Audible(voice.noiseFall, out.size());
	const double keep = KeepOf(voice.noiseFall);
	const double low = 1 - std::exp(-Turn * voice.noiseLow / Rate);
	const double high = 1 - std::exp(-Turn * voice.noiseHigh / Rate);
	double amount = voice.noise;
	// The fixed seed gives the same noise on each call, so renders are repeatable.
	std::uint32_t seed = 1;
	double once = 0;
	double twice = 0;
	double deep = 0;
	for (std::size_t i = 0; i < count; ++i) {
		seed = seed * 1664525u + 1013904223u;
		// The seed is scaled to the range from -1 to 1. Two low-passes at noiseHigh follow, and
		// subtracting a third at noiseLow removes the bass.
		once += high * (seed / 2147483648. - 1 - once);
		twice += high * (once - twice);
		deep += low * (twice - deep);
		out[i] += amount * (twice - deep);
		amount *= keep;
	}
}

// Applies the envelope (linear attack and release) and the gain.
void Shape(std::vector<double>& out, const Voice& voice, std::size_t held) {
	const auto rise = std::min(static_cast<std::size_t>(voice.attack * Rate), out.size());
	for (std::size_t i = 0; i < rise; ++i) out[i] *= static_cast<double>(i) / static_cast<double>(rise);
	// The release falls from full level at `held` almost to 0 at the last sample. The loop does
	// not run when there is no release, so the divisor is never 0.
	for (std::size_t i = held; i < out.size(); ++i)
		out[i] *= static_cast<double>(out.size() - i) / static_cast<double>(out.size() - held);
	for (double& sample : out) sample *= voice.gain;
}

} // namespace

std::vector<double> Sing(const Voice& voice, int pitch, double seconds) {
	const double frequency = 440 * std::exp2((pitch - 69) / 12.);
	// Relative to about c4: an octave higher, a note has .9 of the amplitude and .76 of the decay
	// time. A fall of 0 stays 0 and still sustains.
	const double softer = std::pow(262 / frequency, .15); // high notes are softer and shorter
	const double shorter = std::pow(262 / frequency, .4);
	auto tones = TonesOf(voice);
	double longest = voice.noiseFall;
	for (auto& tone : tones) {
		tone.amount *= softer;
		tone.fall *= shorter;
		longest = std::max(longest, tone.fall);
	}

	// A ringing voice ignores `seconds` and lasts as long as its slowest decay, plus 10 ms to fade
	// out. Otherwise one second with a release of .08 gives 32000 + 2560 samples.
	const auto held = static_cast<std::size_t>((voice.ring != 0 ? longest : seconds) * Rate);
	std::vector<double> out(held + static_cast<std::size_t>((voice.ring != 0 ? .01 : voice.release) * Rate));
	// Partials above half the sample rate, 16 kHz, would alias to false pitches. The limit stays
	// well below that.
	std::erase_if(tones, [&](const Tone& tone) { return frequency * tone.ratio > HighestTone; });
	if (voice.vibratoDepth != 0 || voice.glideDepth != 0) {
		const auto turns = Bend(voice, frequency, out.size());
		for (const auto& tone : tones) AddBent(out, turns, tone);
	} else {
		for (const auto& tone : tones) AddStraight(out, frequency, tone);
	}
	if (voice.noise != 0) AddNoise(out, voice);
	Shape(out, voice, held);
	return out;
}

} // namespace Synth

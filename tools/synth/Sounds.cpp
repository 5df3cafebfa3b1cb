/*
 * Turns a description into a list of sounds whose rendering is put off: SoundsOf reads the file at
 * once, while a make closure renders only when called. The closures share ownership of the
 * constant description, so they stay usable after SoundsOf returns. Rendered signals end in
 * Interleave, which limits them and rounds them to 16 bits.
 */
#include "Sounds.h"

#include "Effect.h"
#include "Music.h"
#include "Speech.h"

#include <cmath>
#include <filesystem>
#include <memory>

namespace Synth {
namespace {

constexpr double SpeechPeak = -12; // dB

// A soft limiter: linear up to 0.6, then a tanh curve that stays below 0.95.
double Limit(double sample) {
	// Value and slope of both parts match at 0.6, so the bend has no kink. An input of 1.0 gives
	// 0.6 + 0.35 * tanh(1.14), about 0.885.
	const double size = std::abs(sample);
	return size < .6 ? sample : std::copysign(.6 + .35 * std::tanh((size - .6) / .35), sample);
}

// The first side sets the size of the result, so there must be at least one and no other may be
// longer.
SoundClip Interleave(const std::vector<const std::vector<double>*>& sides) {
	std::vector<std::int16_t> samples(sides.size() * sides[0]->size());
	for (std::size_t side = 0; side < sides.size(); ++side) {
		for (std::size_t i = 0; i < sides[side]->size(); ++i) {
			const double sample = std::nearbyint(32767 * Limit((*sides[side])[i]));
			samples[i * sides.size() + side] = static_cast<std::int16_t>(sample);
		}
	}
	return {static_cast<int>(sides.size()), std::move(samples)};
}

SoundClip ToClip(const std::vector<double>& sound) { return Interleave({&sound}); }
SoundClip ToClip(const Stereo& sound) { return Interleave({&sound.left, &sound.right}); }

} // namespace

Sounds SoundsOf(const std::string& path, const TextOf& textOf) {
	const auto description = std::make_shared<const Description>(ReadDescription(path));
	Sounds result{{}, description->usedFiles};
	result.sources.push_back(path);
	if (!description->loop.empty()) {
		const auto name = std::filesystem::path(path).stem().string();
		result.sounds.push_back({{name + "_intro", name + "_loop"}, {}, [description] {
									 const auto music = RenderMusic(*description);
									 return std::vector{ToClip(music.intro), ToClip(music.loop)};
								 }});
	}
	// The captured reference points into the description, which the pointer captured beside it
	// keeps alive.
	for (const auto& effect : description->effects) {
		result.sounds.push_back({{effect.name}, {},
			[description, &effect] { return std::vector{ToClip(RenderEffect(effect.notes, effect.peak))}; }});
	}
	for (const auto& line : description->spokenLines) {
		const auto text = textOf ? textOf(line.textKey) : std::string();
		result.sounds.push_back({{line.address}, text, [description, &line, text] {
									 return std::vector{
										 ToClip(RenderEffect(Speak(*description, line, text), SpeechPeak))};
								 }});
	}
	return result;
}

} // namespace Synth

/*
 * Sings a list of notes into one mono track, each added at its own start time, then gives the sum
 * reverb, a fade at the end and a gain that brings its highest sample to the asked peak.
 */
#include "Effect.h"

#include "Sing.h"
#include "Space.h"

#include <algorithm>
#include <cmath>

namespace Synth {
namespace {

constexpr double RoomAmount = .12;
constexpr double RoomTail = .25; // seconds of reverb after the last note
constexpr double FadeOut = .06;

} // namespace

std::vector<double> RenderEffect(const std::vector<Note>& notes, double peak) {
	std::vector<double> track;
	for (const auto& note : notes) {
		const auto sound = Sing(note.voice, note.pitch, note.length);
		const auto start = static_cast<std::size_t>(note.start * Rate);
		track.resize(std::max(track.size(), start + sound.size()));
		for (std::size_t i = 0; i < sound.size(); ++i) track[start + i] += note.loudness * sound[i];
	}
	track.resize(track.size() + static_cast<std::size_t>(RoomTail * Rate));

	std::vector<double> room(track);
	for (double& sample : room) sample *= RoomAmount;
	Stereo sound{track, track};
	AddSpace(sound, std::vector<double>(track.size()), room, {});
	track = std::move(sound.left);

	// The tail alone has 8000 samples, so the fade of about 1920 fits even when there are no
	// notes.
	constexpr auto Fade = static_cast<std::size_t>(FadeOut * Rate);
	for (std::size_t i = 0; i < Fade; ++i)
		track[track.size() - 1 - i] *= static_cast<double>(i) / static_cast<double>(Fade);
	// The small floor keeps a silent track from dividing by zero. A peak of -20 dB makes the
	// highest sample .1.
	double highest = 1e-9;
	for (const double sample : track) highest = std::max(highest, std::abs(sample));
	const double gain = std::pow(10., peak / 20) / highest;
	for (double& sample : track) sample *= gain;
	return track;
}

} // namespace Synth

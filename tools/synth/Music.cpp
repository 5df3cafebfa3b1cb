/*
 * Turns a piece into stereo samples for its intro and its loop. PlayForm has WriteScore place the
 * strokes, PlayPart sings them part by part, and Mix adds the resulting tracks to the left, right,
 * echo and room buses, of which AddSpace works the last two into the sound. RenderPiece needs both
 * forms played before it can set the gain, because the loop's loudness decides it for the intro
 * too. RenderMusic strings any followers onto the loop.
 */
#include "Music.h"

#include "Score.h"
#include "Sing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Synth {
namespace {

// Mixes a sound into a track. In a loop, what runs past the end wraps around to the start.
void Lay(std::vector<double>& track, const std::vector<double>& sound, std::size_t at, double loudness, bool loop) {
	at %= track.size();
	for (std::size_t from = 0; from < sound.size();) {
		// In a track of 100 samples, a sound of 30 laid at 90 puts 10 at the end. A loop puts the
		// other 20 at the start; otherwise they are cut off.
		const auto count = std::min(sound.size() - from, track.size() - at);
		for (std::size_t i = 0; i < count; ++i) track[at + i] += loudness * sound[from + i];
		if (!loop) return;
		from += count;
		at = 0;
	}
}

std::vector<double> PlayPart(
	const Part& part, const Voice& voice, const std::vector<Stroke>& strokes, std::size_t length, bool loop) {
	std::vector<double> track(length);
	std::map<std::pair<int, std::int64_t>, std::vector<double>> known;
	for (const auto& stroke : strokes) {
		for (std::size_t i = 0; i < stroke.notes.size(); ++i) {
			// A repeated note is sung once and reused, by pitch and length. A ringing voice uses
			// length 0 as its key, since Sing ignores the held time then.
			auto& sound = known[{stroke.notes[i], voice.ring != 0 ? 0 : stroke.length}];
			if (sound.empty()) sound = Sing(voice, stroke.notes[i], static_cast<double>(stroke.length) / Rate);
			// The notes of a chord start one after the other: a strum of .02 delays them by 0,
			// 640, 1280 samples and so on.
			const auto late = static_cast<std::int64_t>(static_cast<double>(i) * part.strum * Rate);
			Lay(track, sound, static_cast<std::size_t>(stroke.start + late), stroke.loudness, loop);
		}
	}
	return track;
}

void Mix(std::vector<double>& bus, const std::vector<double>& track, double amount) {
	if (amount == 0) return;
	for (std::size_t i = 0; i < bus.size(); ++i) bus[i] += amount * track[i];
}

Stereo PlayForm(const Description& piece, const std::vector<std::string>& form, bool loop) {
	const auto score = WriteScore(piece, form);
	const auto length = static_cast<std::size_t>(score.length);
	Stereo sound{std::vector<double>(length), std::vector<double>(length)};
	std::vector<double> echo(length);
	std::vector<double> room(length);
	for (const auto& [name, strokes] : score.strokes) {
		const auto& part = piece.parts.at(name);
		const auto track = PlayPart(part, piece.voices.at(part.voice), strokes, length, loop);
		// Equal-power panning: the squares of both factors add up to 1, so loudness stays the same
		// across the stereo field. Pan 0 gives both sides .71, pan 1 the right side alone.
		Mix(sound.left, track, part.gain * std::sqrt((1 - part.pan) / 2));
		Mix(sound.right, track, part.gain * std::sqrt((1 + part.pan) / 2));
		Mix(echo, track, part.gain * part.echo);
		Mix(room, track, part.gain * part.room);
	}
	const auto echoDelay = static_cast<std::size_t>(piece.echoBeats * static_cast<double>(score.beat));
	AddSpace(sound, echo, room,
		{std::max<std::size_t>(1, echoDelay), piece.echoAgain, piece.roomSeconds, piece.roomBrightness, loop});
	return sound;
}

// The mean power of a channel after a 200 Hz high-pass filter: roughly what a phone's speaker reproduces.
double PowerOf(const std::vector<double>& side) {
	const double soft = 1 - std::exp(-2 * std::numbers::pi * 200 / Rate);
	double low = 0;
	double total = 0;
	for (const double sample : side) {
		// A one-pole low-pass follows the signal, and what it misses is the high-passed part.
		low += soft * (sample - low);
		total += (sample - low) * (sample - low);
	}
	return total / static_cast<double>(side.size());
}

void Append(Stereo& sound, const Stereo& next) {
	sound.left.insert(sound.left.end(), next.left.begin(), next.left.end());
	sound.right.insert(sound.right.end(), next.right.begin(), next.right.end());
}

// Over the last bars, with a silence behind.
void FadeOut(Stereo& sound) {
	constexpr std::size_t FadeLength = 5 * Rate;
	constexpr std::size_t RestLength = 2 * Rate;
	for (auto* side : {&sound.left, &sound.right}) {
		const std::size_t length = std::min(FadeLength, side->size());
		// Counts back from the last sample, which becomes 0. A side shorter than five seconds
		// keeps the same slope and so begins below full level.
		for (std::size_t left = 0; left < length; ++left)
			*(side->rbegin() + static_cast<std::ptrdiff_t>(left)) *= static_cast<double>(left) / FadeLength;
		side->insert(side->end(), RestLength, 0);
	}
}

Music RenderPiece(const Description& piece) {
	Music music{PlayForm(piece, piece.intro, false), PlayForm(piece, piece.loop, true)};
	// The tiny addend keeps the logarithm finite for silence. A loop measured at -31 dB with a
	// target of -25 gets 6 dB, a factor of about 2.
	const double loudness = 10 * std::log10((PowerOf(music.loop.left) + PowerOf(music.loop.right)) / 2 + 1e-12);
	const double gain = std::pow(10., (piece.loudness - loudness) / 20);
	for (auto* side : {&music.intro.left, &music.intro.right, &music.loop.left, &music.loop.right})
		for (double& sample : *side) sample *= gain;
	return music;
}

} // namespace

Music RenderMusic(const Description& piece) {
	Music music = RenderPiece(piece);
	if (piece.followers.empty()) return music;
	FadeOut(music.loop);
	for (const Description& follower : piece.followers) {
		const Music next = RenderPiece(follower);
		Append(music.loop, next.intro);
		Append(music.loop, next.loop);
		FadeOut(music.loop);
	}
	// The loop now ends in the last piece's silence, so the first intro is repeated here to lead
	// back to the loop's start. It must come after the last fade.
	Append(music.loop, music.intro);
	return music;
}

} // namespace Synth

/*
 * Mixes one clip into a stereo buffer, from a fractional position that moves on by the pitch for
 * every output sample. AddTo uses up the delay, interpolates and ramps the volume, while Skip
 * makes the same progress without sound. End starts a ramp to zero, which AddTo or Skip completes.
 */
#include "velmora/engine/sound/SoundVoice.h"

#include <algorithm>
#include <cmath>

namespace velmora {

namespace {

constexpr float RampLength = SoundClip::Rate * .005f;
constexpr float Loudest = 32768;

} // namespace

SoundVoice::SoundVoice(std::shared_ptr<const SoundClip> clip, float volume, float pitch, bool loop, std::int64_t delay)
	: reader(std::move(clip)), delay(delay), pitch(pitch), volume(volume), wantedVolume(volume), loop(loop) {}

void SoundVoice::SetVolume(float wanted) {
	if (ending || wanted == wantedVolume) return;
	wantedVolume = wanted;
	volumeStep = (wanted - volume) / RampLength;
}

void SoundVoice::End() {
	SetVolume(0);
	ending = true;
	// A voice that is silent or has not begun has nothing to fade, so it is over at once.
	over = over || volume == 0 || delay > 0;
}

std::int64_t SoundVoice::remaining() const {
	if (over) return 0;
	// With 1000 samples, position 250 and pitch 1.5, this is 750 / 1.5 = 500, plus the delay.
	return delay + std::llround(std::ceil((static_cast<double>(reader.clip().length()) - position) / pitch));
}

void SoundVoice::AddTo(std::span<float> out) {
	// Counted in stereo pairs: a delay of 100 in a buffer of 512 floats skips 100 of 256 pairs,
	// and mixing starts at float 200.
	const auto late = std::min(delay, static_cast<std::int64_t>(out.size() / 2));
	delay -= late;
	const std::size_t length = reader.clip().length();
	const auto sides = static_cast<std::size_t>(reader.clip().sides());
	for (std::size_t i = 2 * static_cast<std::size_t>(late); i < out.size() && !over; i += 2) {
		const auto now = static_cast<std::size_t>(position);
		const auto part = static_cast<float>(position - static_cast<double>(now));
		// At the last sample, a loop blends into the first one; otherwise the last is held.
		const std::size_t next = now + 1 < length ? now + 1 : loop ? 0 : now;
		const float gain = volume / Loudest;
		for (std::size_t side = 0; side < 2; ++side) {
			const std::size_t from = side % sides;
			const float sample = reader.Read(now, from);
			out[i + side] += gain * (sample + part * (reader.Read(next, from) - sample));
		}
		MoveOn(pitch);
		if (volume == wantedVolume) continue;
		volume += volumeStep;
		// Once the step reaches or passes the target, the volume is set to it exactly, so that the
		// equality tests here can succeed.
		if ((volumeStep > 0) == (volume >= wantedVolume)) volume = wantedVolume;
		over = over || (ending && volume == 0);
	}
}

void SoundVoice::Skip(std::int64_t length) {
	const auto late = std::min(delay, length);
	delay -= late;
	volume = wantedVolume;
	over = over || ending;
	if (!over) MoveOn(static_cast<double>(length - late) * pitch);
}

void SoundVoice::MoveOn(double distance) {
	position += distance;
	const auto length = static_cast<double>(reader.clip().length());
	if (position < length) return;
	if (loop)
		position = std::fmod(position, length);
	else
		over = true;
}

} // namespace velmora

#pragma once

#include "velmora/engine/sound/SoundReader.h"

#include <span>

namespace velmora {

// One playing clip, with its position, pitch and volume. Volume changes are ramped over 5 ms, so that stopping a sound
// does not click. Its channel decides when it starts and stops.
class SoundVoice {
public:
	SoundVoice(std::shared_ptr<const SoundClip> clip, float volume, float pitch, bool loop, std::int64_t delay = 0);

	// Mixes its next samples into an interleaved stereo buffer, resampling linearly.
	void AddTo(std::span<float> samples);
	// Advances without mixing.
	void Skip(std::int64_t length);

	void SetVolume(float wanted);
	void SetPitch(float wanted) { pitch = wanted; }
	void End();

	bool isEnding() const { return ending; }
	bool isOver() const { return over; }
	bool isLooping() const { return loop; }
	// Samples until it ends by itself. Without meaning for a loop.
	std::int64_t remaining() const;

private:
	void MoveOn(double length);

	SoundReader reader;
	std::int64_t delay; // samples until it starts
	double position = 0;
	float pitch;
	float volume;
	float wantedVolume;
	float volumeStep = 0;
	bool loop;
	bool ending = false;
	bool over = false;
};

} // namespace velmora

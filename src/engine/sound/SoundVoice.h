#pragma once

#include <cstdint>
#include <memory>
#include <span>

class SoundClip;

// One clip that sounds: where it is, how fast it runs, how loud it is. Changes of loudness take 5 ms, so that nothing
// clicks when a sound stops in its middle. Who may start or stop it is the channel's business.
class SoundVoice {
public:
	SoundVoice(std::shared_ptr<const SoundClip> clip, float volume, float pitch, bool loop, std::int64_t delay = 0);

	// Adds the next samples, both sides alternating, and moves on.
	void AddTo(std::span<float> samples);
	// Moves on without a sound.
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

	std::shared_ptr<const SoundClip> clip;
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

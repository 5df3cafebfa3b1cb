#pragma once

#include "velmora/engine/sound/SoundVoice.h"

#include <optional>
#include <vector>

namespace velmora {

class Mixer;

// The voices of one sound source: a main clip, and any number of one-shots beside it. A one-shot keeps the pitch that
// the channel had when it started; the volume applies to all.
class SoundChannel {
public:
	explicit SoundChannel(std::shared_ptr<Mixer> mixer);
	~SoundChannel();
	SoundChannel(const SoundChannel&) = delete;
	SoundChannel& operator=(const SoundChannel&) = delete;

	// Starts the channel's own clip from its beginning, in place of the one before. A loop that is asked for as soon as
	// `isPlaying` turns false follows that clip without a gap: so music goes from its intro into its loop.
	void Play(std::shared_ptr<const SoundClip> clip, bool loop);
	void PlayOnce(std::shared_ptr<const SoundClip> clip);
	void Stop();

	// Turns false a tenth of a second before the own clip's last sample, so that there is time to ask for what follows.
	bool isPlaying() const;

	void SetVolume(float volume);
	void SetPitch(float pitch);
	// One-shots beyond this number are dropped, and so is one that repeats the last within so many seconds.
	void SetLimits(int mostSounds, double shortestGap);

private:
	friend class Mixer;

	bool IsOwnPlaying() const;
	int CountSounds() const;
	void RemoveSilent();

	std::shared_ptr<Mixer> mixer;
	std::optional<SoundVoice> own;
	std::vector<SoundVoice> sounds; // one-shots, and main clips that are fading out
	float volume = 1;
	float pitch = 1;
	int mostSounds = 16;
	std::int64_t shortestGap = 0;
	std::optional<std::int64_t> lastStart;
	const SoundClip* lastSound = nullptr; // only to compare
};

} // namespace velmora

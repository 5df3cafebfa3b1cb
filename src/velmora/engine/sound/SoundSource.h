#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/sound/SoundChannel.h"

namespace velmora {

// The component that plays sounds. Music, speech, the interface and a battle each have a source, with its own volume.
// Fields may change at any time, also by tweens. Disabling it, or deactivating its object, stops its sounds and blocks
// new ones; enabling it starts nothing.
class SoundSource : public Component {
public:
	SoundSource();

	std::shared_ptr<const SoundClip> clip;
	bool loop = false;
	float volume = 1; // clamped to [0, 1]
	float pitch = 1;
	// A one-shot is dropped when so many are playing already, or when it repeats the last within so many seconds.
	int mostSounds = 16;
	float shortestGap = 0;

	// Plays `clip` from its beginning. Without a clip, it stops the previous one.
	void Play();
	// Plays a one-shot beside everything else. It keeps the current pitch.
	void PlayOnce(std::shared_ptr<const SoundClip> once);
	// Ends the clip and everything played once.
	void Stop();
	// Stays true while the app is paused. See SoundChannel for the join of two clips.
	bool isPlaying() const { return channel.isPlaying(); }

	void List(Members& m) override;
	void OnLateUpdate() override;
	void OnDisabled() override;

private:
	void HandOnSettings();

	SoundChannel channel;
};

} // namespace velmora

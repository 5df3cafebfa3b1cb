#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/SoundChannel.h"

// Plays sounds: music, speech, the interface, a battle each have a source, which sets how loud they are. Fields may
// change at any time, also by tweens. Switched off, or on an inactive object, it is silent, forgets what it played and
// plays nothing new; switching it on starts nothing.
class SoundSource : public Component {
public:
	SoundSource();

	std::shared_ptr<const SoundClip> clip;
	bool loop = false;
	float volume = 1; // what lies beyond 0 and 1 counts as those
	float pitch = 1;
	// Sounds played once are dropped when so many sound already, or when the last began less than so many seconds ago.
	int mostSounds = 16;
	float shortestGap = 0;

	// Plays `clip` from its beginning. Without one, what it played ends.
	void Play();
	// Plays a clip beside everything else. It keeps the present pitch.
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

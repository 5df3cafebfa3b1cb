#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/sound/SoundClip.h"
#include "velmora/engine/sound/SoundSource.h"
#include "velmora/engine/tasks/Cancellation.h"

namespace critters {

// The audio sources of the game. Their volumes in the template set the mix between music, speech and effects.
class AudioPlayerView : public Component {
public:
	using Clip = std::shared_ptr<const SoundClip>;
	// The intro plays once, then the loop repeats.
	struct Track {
		Clip intro;
		Clip loop;
		bool operator==(const Track&) const = default;
	};

	Ref<SoundSource> musicAudioSource;
	Ref<SoundSource> speechAudioSource;
	Ref<SoundSource> uiEffectsAudioSource;
	Ref<SoundSource> lowVolumeUiEffectsAudioSource;
	Ref<SoundSource> effectsAudioSource;

	// If the track is already playing, it continues.
	void PlayTrack(const Track& track);
	void FadeMusicOut();
	// Effects may overlap. Null plays nothing.
	void PlayUIEffect(Clip clip, float customPitch = 1);
	void PlayLowVolumeUIEffect(Clip clip, float customPitch = 1);
	void PlayGameplayEffect(Clip clip, float customPitch = 1);
	// Stops the previous line.
	void PlaySpeech(Clip clip);

	// When it is enabled again, the music starts from the beginning.
	void SetMusicEnabled(bool enabled);
	void SetSoundEnabled(bool enabled);
	bool IsMusicEnabled() const { return musicAudioSource->enabled(); }
	bool IsSoundEnabled() const;

	void List(Members& m) override;
	void OnCreated() override { defaultBGMusicVolume = musicAudioSource->volume; }
	void OnDestroyed() override { musicLoop.Cancel(); }

private:
	void PlayFromIntro();
	Task<> JoinLoop(CancellationToken cancellation);

	std::optional<Track> currentMusicTrack;
	float defaultBGMusicVolume = 1;
	CancellationSource musicLoop;
	Tween musicFade;
};

} // namespace critters

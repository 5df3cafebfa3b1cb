#pragma once

#include "engine/motion/Tween.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/tasks/Cancellation.h"

// The sources that all music and sounds are played on. Their volumes in the template are the game's mix.
class AudioPlayerView : public Component {
public:
	using Clip = std::shared_ptr<const SoundClip>;
	// The intro once, then the loop for ever.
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

	// The present track goes on undisturbed.
	void PlayTrack(const Track& track);
	void FadeMusicOut();
	// Effects overlap each other. Without a clip nothing plays.
	void PlayUIEffect(Clip clip, float customPitch = 1);
	void PlayLowVolumeUIEffect(Clip clip, float customPitch = 1);
	void PlayGameplayEffect(Clip clip, float customPitch = 1);
	// Ends the line before.
	void PlaySpeech(Clip clip);

	// Switched on again, the music starts over.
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

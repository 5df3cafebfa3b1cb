#pragma once

#include "base/random/Random.h"
#include "base/time/TimeSpan.h"
#include "game/events/SoundEvents.h"
#include "game/icons/AddressableHandler.h"
#include "game/rules/IInitializableFeature.h"
#include "game/shell/audio/AudioPlayerView.h"
#include "game/sound/AudioConfig.h"
#include "game/ui/controllers/ViewController.h"

class SettingsService;

// Plays the music, the sounds of interface and battle, and spoken lines. Sounds are asked for through event channels,
// so buttons and fighters never hold this controller. The player's settings mute it.
class AudioViewController final : public ViewController<AudioPlayerView>, public IInitializableFeature {
public:
	using Clip = AudioPlayerView::Clip;

	explicit AudioViewController(ViewControllerContext& context);

	void Initialize() override;

	// The track that plays already goes on, also with restart. Throws ArgumentException for one that the data lacks.
	void PlayBackgroundMusic(MusicTrackId trackId, bool restart = false);
	void FadeMusicOut() { view->FadeMusicOut(); }

	void PlaySpeechClip(Clip clip) { view->PlaySpeech(std::move(clip)); }
	// Unless another line is scheduled or speech is stopped meanwhile.
	void PlaySpeechAfter(Clip clip, TimeSpan delay);
	void StopSpeech();

	void PlayUIEffect(UiSound uiSound, float customPitch = 1, bool lowVolumeSound = false);
	void PlayGameplaySound(GameplaySound sound);

	void SetMusicEnabled(bool enabled) { view->SetMusicEnabled(enabled); }
	void SetSoundEnabled(bool enabled) { view->SetSoundEnabled(enabled); }
	bool IsMusicEnabled() const { return view->IsMusicEnabled(); }
	bool IsSoundEnabled() const { return view->IsSoundEnabled(); }

private:
	using ClipHandler = AddressableHandler<SoundClip>;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> LoadAndPlayTrack(MusicTrack track, CancellationToken cancellation);
	Task<> PlayScheduledSpeech(Clip clip, TimeSpan delay, CancellationToken cancellation);
	void ApplySettings();
	// Drops a sound that follows the last one too closely: many fighters hit at once.
	void PlayBattleNoise(const Clip& clip);
	// Starts the load when it is first asked for. Null until it has ended.
	Clip EffectAt(const AssetKey& address);

	const AudioConfig& audioConfig = Inject();
	SettingsService& settingsService = Inject();
	std::map<std::string, std::shared_ptr<ClipHandler>> effects;
	MusicTrackId currentTrackId = MusicTrackId::Undefined;
	double nextBattleNoise = 0;
	CancellationSource trackLoad;
	CancellationSource scheduledSpeech;
	RandomGenerator random; // apart from the game's own, whose draws have to be repeatable
};

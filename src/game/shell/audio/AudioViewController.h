#pragma once

#include "game/events/SoundEvents.h"
#include "game/icons/AddressableHandler.h"
#include "game/rules/IInitializableFeature.h"
#include "game/shell/audio/AudioPlayerView.h"
#include "game/sound/AudioConfig.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/time/TimeSpan.h"

namespace critters {

class SettingsService;

// Plays music, UI and battle sounds, and speech. Other code requests sounds through event channels (PlayUISoundEvent,
// PlayGameplaySoundEvent), so it needs no reference to this controller. The player's settings can mute music and
// sounds.
class AudioViewController final : public ViewController<AudioPlayerView>, public IInitializableFeature {
public:
	using Clip = AudioPlayerView::Clip;

	explicit AudioViewController(ViewControllerContext& context);

	void Initialize() override;

	// If the track is already playing it continues, even with restart. Throws ArgumentException for a track that is
	// missing in the data.
	void PlayBackgroundMusic(MusicTrackId trackId, bool restart = false);
	void FadeMusicOut() { view->FadeMusicOut(); }

	void PlaySpeechClip(Clip clip) { view->PlaySpeech(std::move(clip)); }
	// Is cancelled by another scheduled line and by StopSpeech.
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
	// Throttles battle sounds: drops one that follows the last too closely.
	void PlayBattleNoise(const Clip& clip);
	// Loads the clip at the first request. Null until it is loaded.
	Clip EffectAt(const AssetKey& address);

	const AudioConfig& audioConfig = Inject();
	SettingsService& settingsService = Inject();
	std::map<std::string, std::shared_ptr<ClipHandler>> effects;
	MusicTrackId currentTrackId = MusicTrackId::Undefined;
	double nextBattleNoise = 0;
	CancellationSource trackLoad;
	CancellationSource scheduledSpeech;
	RandomEngine random; // sounds only: the game's own generator must stay reproducible
};

} // namespace critters

/*
 * Turns requests for sounds into clips and hands them to the audio view. Effects are kept in a map
 * of handlers that is filled while the controller loads, whereas a music track is loaded when it
 * is requested. Initialize connects the event channels to the play methods and applies the
 * player's settings. Music and delayed speech each have a cancellation source, so a new request
 * replaces a pending one.
 */
#include "game/shell/audio/AudioViewController.h"

#include "game/settings/SettingsService.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

// A sound without a clip of its own gives an empty key, which EffectAt turns into a null clip, so
// nothing is played.
AssetKey AddressOf(UiSound sound, const AudioConfig& config) {
	switch (sound) {
	case UiSound::Click:
	case UiSound::Switch:
	case UiSound::Cancel:
	case UiSound::Confirm: return config.buttonSound;
	case UiSound::UpgradeHit: return config.upgradeHitSound;
	case UiSound::UpgradeFail: return config.upgradeFailSound;
	case UiSound::UpgradeSuccess: return config.upgradeSuccessSound;
	default: return {};
	}
}

// Hit sounds are not handled here, since one of several is chosen at random.
AssetKey AddressOf(GameplaySound sound, const AudioConfig& config) {
	switch (sound) {
	case GameplaySound::LevelUp: return config.levelUpSound;
	case GameplaySound::Bell: return config.bellSound;
	case GameplaySound::Caught: return config.caughtSound;
	case GameplaySound::Escaped: return config.escapedSound;
	case GameplaySound::Chest: return config.chestSound;
	case GameplaySound::BossDown: return config.bossDownSound;
	default: return {};
	}
}

} // namespace

AudioViewController::AudioViewController(ViewControllerContext& context) : ViewController(context) {}

// Preloads all effects: they are small, and must play without delay.
Task<> AudioViewController::OnLoadComplete(CancellationToken) {
	// The returned clips are ignored; the calls matter because they create the handlers. Sounds
	// that share an address, such as Click and Confirm, also share one handler.
	for (const UiSound sound : ValuesOf<UiSound>()) EffectAt(AddressOf(sound, audioConfig));
	for (const AssetKey& hit : audioConfig.hitSounds) EffectAt(hit);
	for (const GameplaySound sound : ValuesOf<GameplaySound>()) EffectAt(AddressOf(sound, audioConfig));
	co_return;
}

void AudioViewController::Initialize() {
	// A lambda is needed because PlayUIEffect has two more parameters, whose defaults are filled
	// in only at a direct call.
	disposables.Add(PlayUISoundEvent::Bind(this, [this](UiSound sound) { PlayUIEffect(sound); }));
	disposables.Add(PlayGameplaySoundEvent::Bind(this, &AudioViewController::PlayGameplaySound));
	disposables.Add(PlaySkillSoundEvent::Bind(this, &AudioViewController::PlayBattleNoise));
	// Also invokes the handler at once, so the settings apply without waiting for the first
	// change.
	disposables.Add(AudioSettingsChangedEvent::BindAndInvoke(this, &AudioViewController::ApplySettings));
}

void AudioViewController::ApplySettings() {
	SetMusicEnabled(settingsService.GetMusicEnabled());
	SetSoundEnabled(settingsService.GetSoundEnabled());
}

void AudioViewController::PlayBackgroundMusic(MusicTrackId trackId, bool restart) {
	if (trackId == currentTrackId && !restart) return;
	// Looked up before currentTrackId changes, so a track that is missing in the data does not
	// become the current one.
	const MusicTrack& track = *audioConfig.musicTracks.At(trackId);
	currentTrackId = trackId;
	// Replacing the token cancels an earlier load, which could otherwise finish late and start the
	// wrong track. The id is already set, so a repeated request during the load is ignored unless
	// restart is set.
	LoadAndPlayTrack(track, trackLoad.Replace({disposeToken()})).Forget();
}

// Music is large, so it is loaded on demand and released when another track plays.
Task<> AudioViewController::LoadAndPlayTrack(MusicTrack track, CancellationToken cancellation) {
	const auto intro = Make<ClipHandler>(track.trackIntro);
	const auto loop = Make<ClipHandler>(track.trackLoop);
	co_await intro->UntilIsLoaded(cancellation);
	// The loop is awaited before the intro starts, so that it is ready when the intro ends.
	co_await loop->UntilIsLoaded(cancellation);
	// Needed here, since the first screen starts its music before Initialize is called.
	ApplySettings();
	view->PlayTrack({intro->loadedAsset(), loop->loadedAsset()});
}

void AudioViewController::PlaySpeechAfter(Clip clip, TimeSpan delay) {
	PlayScheduledSpeech(std::move(clip), delay, scheduledSpeech.Replace({disposeToken()})).Forget();
}

Task<> AudioViewController::PlayScheduledSpeech(Clip clip, TimeSpan delay, CancellationToken cancellation) {
	// Cancellation takes effect in this wait: once the delay is over, the line is played.
	co_await Delay(delay.totalSeconds(), cancellation);
	PlaySpeechClip(clip);
}

void AudioViewController::StopSpeech() {
	// The pending line is cancelled as well, or it would start after the silence that was asked
	// for. The null clip then stops the line now playing.
	scheduledSpeech.Cancel();
	if (view) view->PlaySpeech(nullptr);
}

void AudioViewController::PlayUIEffect(UiSound uiSound, float customPitch, bool lowVolumeSound) {
	const Clip clip = EffectAt(AddressOf(uiSound, audioConfig));
	if (lowVolumeSound)
		view->PlayLowVolumeUIEffect(clip, customPitch);
	else
		view->PlayUIEffect(clip, customPitch);
}

void AudioViewController::PlayGameplaySound(GameplaySound sound) {
	const auto& hits = audioConfig.hitSounds;
	// Hit has no address in AddressOf, so this yields null for it and the random choice below
	// supplies the clip.
	if (const Clip clip = EffectAt(AddressOf(sound, audioConfig))) view->PlayGameplayEffect(clip);
	if (sound == GameplaySound::Hit && !hits.empty())
		PlayBattleNoise(EffectAt(hits[random.Range(0, static_cast<std::int32_t>(hits.size()))]));
}

// Throttles the sounds of hits and skills: with ten fighters, one that follows another too closely is dropped.
void AudioViewController::PlayBattleNoise(const Clip& clip) {
	constexpr double shortestInterval = 0.05;
	// After a noise at 10.00 seconds of game time, one at 10.03 is dropped, not delayed, and one
	// at 10.06 plays. Dropped noises do not extend the interval. UI effects and the other gameplay
	// sounds do not pass through here.
	if (Clock().gameTime < nextBattleNoise) return;
	nextBattleNoise = Clock().gameTime + shortestInterval;
	view->PlayGameplayEffect(clip);
}

AudioViewController::Clip AudioViewController::EffectAt(const AssetKey& address) {
	if (address.empty()) return nullptr;
	// Creates an empty entry for a new address, which the next line fills. The controller owns the
	// handler and the map keeps it, so later requests reuse the loaded clip.
	auto& handler = effects[address.address];
	if (!handler) handler = Own(Make<ClipHandler>(address));
	return handler->loadedAsset();
}

} // namespace critters

/*
 * Plays music, speech and effects through separate sound sources. A music track starts with its
 * intro, and a waiting task then puts the loop on the same source. Each new start first cancels
 * the earlier wait and fade, so that only the newest track controls the music source. Effects and
 * speech go through one helper that leaves the source's pitch as it was.
 */
#include "game/shell/audio/AudioPlayerView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double MusicFadeTime = 2; // seconds

// A pitch of 1 means the source's own pitch. With a source at 1.1, a custom pitch of 1.5 starts
// the clip at 1.5 and then puts 1.1 back, while a custom pitch of 1 starts it at 1.1.
void PlayOnce(SoundSource& source, AudioPlayerView::Clip clip, float pitch) {
	if (!clip) return;
	const float ownPitch = source.pitch;
	if (pitch != 1) source.pitch = pitch;
	source.PlayOnce(std::move(clip));
	source.pitch = ownPitch;
}

} // namespace

void AudioPlayerView::List(Members& m) {
	m("musicAudioSource", musicAudioSource)("speechAudioSource", speechAudioSource);
	m("uiEffectsAudioSource", uiEffectsAudioSource)("lowVolumeUiEffectsAudioSource", lowVolumeUiEffectsAudioSource);
	m("effectsAudioSource", effectsAudioSource);
}

void AudioPlayerView::PlayTrack(const Track& track) {
	if (currentMusicTrack == track) return;
	currentMusicTrack = track;
	PlayFromIntro();
}

void AudioPlayerView::PlayFromIntro() {
	// Must come before Stop: an earlier JoinLoop waits for the source to fall silent and would
	// take the stop for the end of its intro.
	const CancellationToken join = musicLoop.Replace();
	musicFade.Kill();
	musicAudioSource->Stop();
	musicAudioSource->clip = currentMusicTrack->intro;
	musicAudioSource->loop = false;
	// FadeMusicOut may have left the volume at 0 or partway there.
	musicAudioSource->volume = defaultBGMusicVolume;
	musicAudioSource->Play();
	JoinLoop(join).Forget();
}

Task<> AudioPlayerView::JoinLoop(CancellationToken cancellation) {
	co_await WaitUntil([this] { return !musicAudioSource || !musicAudioSource->isPlaying(); }, cancellation);
	// The wait also ends when the source has been destroyed, and then there is nothing left to
	// play on.
	if (!musicAudioSource) co_return;
	musicAudioSource->clip = currentMusicTrack->loop;
	musicAudioSource->loop = true;
	musicAudioSource->Play();
}

void AudioPlayerView::FadeMusicOut() {
	musicFade.Kill();
	musicFade = VolumeTo(*musicAudioSource, 0, MusicFadeTime);
}

void AudioPlayerView::PlayUIEffect(Clip clip, float customPitch) {
	PlayOnce(*uiEffectsAudioSource, std::move(clip), customPitch);
}

void AudioPlayerView::PlayLowVolumeUIEffect(Clip clip, float customPitch) {
	PlayOnce(*lowVolumeUiEffectsAudioSource, std::move(clip), customPitch);
}

void AudioPlayerView::PlayGameplayEffect(Clip clip, float customPitch) {
	PlayOnce(*effectsAudioSource, std::move(clip), customPitch);
}

void AudioPlayerView::PlaySpeech(Clip clip) {
	speechAudioSource->Stop();
	// With a null clip this adds nothing, so the call only stops the current line.
	PlayOnce(*speechAudioSource, std::move(clip), 1);
}

void AudioPlayerView::SetMusicEnabled(bool enabled) {
	// Without this check, applying unchanged settings again would restart the music from its
	// intro.
	if (enabled == IsMusicEnabled()) return;
	musicAudioSource->SetEnabled(enabled);
	if (enabled && currentMusicTrack) PlayFromIntro();
}

void AudioPlayerView::SetSoundEnabled(bool enabled) {
	for (const auto& source :
		{speechAudioSource, uiEffectsAudioSource, lowVolumeUiEffectsAudioSource, effectsAudioSource})
		source->SetEnabled(enabled);
}

bool AudioPlayerView::IsSoundEnabled() const {
	return speechAudioSource->enabled() && uiEffectsAudioSource->enabled() && effectsAudioSource->enabled();
}

} // namespace critters

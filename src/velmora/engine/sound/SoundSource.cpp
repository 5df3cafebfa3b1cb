/*
 * Passes a component's fields to its SoundChannel before a sound starts and again in each late
 * update, so the channel follows changes.
 */
#include "velmora/engine/sound/SoundSource.h"

#include "velmora/engine/sound/Mixer.h"

#include <algorithm>

namespace velmora {

SoundSource::SoundSource() : channel(Mixer::CurrentShared()) {}

void SoundSource::List(Members& m) {
	m("loop", loop)("volume", volume)("pitch", pitch)("mostSounds", mostSounds)("shortestGap", shortestGap);
}

void SoundSource::Play() {
	if (!isActive()) return;
	// Fields set just before this call have to count for the new clip, without waiting for the
	// next late update.
	HandOnSettings();
	channel.Play(clip, loop);
}

void SoundSource::PlayOnce(std::shared_ptr<const SoundClip> once) {
	if (!isActive()) return;
	HandOnSettings();
	channel.PlayOnce(std::move(once));
}

// Unlike Play, it does not ask isActive, so OnDisabled can rely on it.
void SoundSource::Stop() { channel.Stop(); }

// After the tweens of the frame.
void SoundSource::OnLateUpdate() { HandOnSettings(); }

void SoundSource::OnDisabled() { Stop(); }

void SoundSource::HandOnSettings() {
	channel.SetVolume(std::clamp(volume, 0.f, 1.f));
	channel.SetPitch(pitch);
	channel.SetLimits(mostSounds, shortestGap);
}

} // namespace velmora

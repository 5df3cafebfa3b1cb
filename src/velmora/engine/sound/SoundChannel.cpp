/*
 * Manages the voices of one source: `own` for the main clip, and `sounds` for one-shots and for
 * main clips that were replaced. A channel registers with the mixer when it is made and hands over
 * its voices when it ends. In between, voices are touched only under the mixer's lock, since the
 * device's thread plays them. The private helpers expect that lock to be held, as std::mutex
 * cannot be locked twice by one thread.
 */
#include "velmora/engine/sound/SoundChannel.h"

#include "velmora/engine/sound/Mixer.h"
#include "velmora/engine/sound/SoundClip.h"

#include <algorithm>

namespace velmora {

namespace {

// Longer than a frame and the device's buffer together.
constexpr std::int64_t HeadStart = SoundClip::Rate / 10;
constexpr float LowestPitch = .01f;

bool IsEmpty(const std::shared_ptr<const SoundClip>& clip) { return !clip || clip->length() == 0; }

} // namespace

SoundChannel::SoundChannel(std::shared_ptr<Mixer> wanted) : mixer(std::move(wanted)) { mixer->Add(*this); }

SoundChannel::~SoundChannel() { mixer->Remove(*this); }

void SoundChannel::Play(std::shared_ptr<const SoundClip> clip, bool loop) {
	const std::scoped_lock guard(mixer->lock);
	RemoveSilent();
	std::int64_t delay = 0;
	if (own) {
		// True only for a loop that is asked for in the last tenth of a second of a clip that
		// plays once. With 2000 samples remaining, fewer than the 3200 of HeadStart, the loop
		// starts with a delay of 2000.
		const bool follows = loop && !own->isLooping() && !own->isEnding() && !IsOwnPlaying();
		if (follows)
			delay = own->remaining();
		else
			own->End();
		// The old voice goes on among the one-shots, either to its end or through its fade, while
		// `own` becomes free for the new clip.
		sounds.push_back(std::move(*own));
		own.reset();
	}
	if (!IsEmpty(clip)) own.emplace(std::move(clip), volume, pitch, loop, delay);
}

void SoundChannel::PlayOnce(std::shared_ptr<const SoundClip> clip) {
	const std::scoped_lock guard(mixer->lock);
	RemoveSilent();
	// A gap of .05 s is 1600 samples on the mixer's clock. Dropped sounds do not set lastStart, so
	// quick repeats cannot push the next one back forever.
	const bool tooSoon = lastStart && lastSound == clip.get() && mixer->time - *lastStart < shortestGap;
	if (IsEmpty(clip) || tooSoon || CountSounds() >= mostSounds) return;
	lastStart = mixer->time;
	// Must come before the move below, which empties clip.
	lastSound = clip.get();
	sounds.emplace_back(std::move(clip), volume, pitch, false);
}

void SoundChannel::Stop() {
	const std::scoped_lock guard(mixer->lock);
	if (own) own->End();
	for (auto& sound : sounds) sound.End();
}

bool SoundChannel::isPlaying() const {
	const std::scoped_lock guard(mixer->lock);
	return IsOwnPlaying() || CountSounds() > 0;
}

void SoundChannel::SetVolume(float wanted) {
	if (wanted == volume) return;
	const std::scoped_lock guard(mixer->lock);
	volume = wanted;
	if (own) own->SetVolume(volume);
	for (auto& sound : sounds) sound.SetVolume(volume);
}

void SoundChannel::SetPitch(float wanted) {
	if (wanted == pitch) return;
	const std::scoped_lock guard(mixer->lock);
	// Zero and negative pitches are raised to .01, so a voice keeps moving towards its end.
	pitch = std::max(wanted, LowestPitch);
	if (own) own->SetPitch(pitch);
}

void SoundChannel::SetLimits(int most, double gap) {
	mostSounds = most;
	shortestGap = static_cast<std::int64_t>(gap * SoundClip::Rate);
}

bool SoundChannel::IsOwnPlaying() const {
	// A loop has no end to prepare for, so HeadStart matters only for clips that play once.
	return own && !own->isEnding() && !own->isOver() && (own->isLooping() || own->remaining() > HeadStart);
}

int SoundChannel::CountSounds() const {
	return static_cast<int>(
		std::ranges::count_if(sounds, [](const SoundVoice& sound) { return !sound.isEnding() && !sound.isOver(); }));
}

void SoundChannel::RemoveSilent() {
	if (own && own->isOver()) own.reset();
	std::erase_if(sounds, [](const SoundVoice& sound) { return sound.isOver(); });
}

} // namespace velmora

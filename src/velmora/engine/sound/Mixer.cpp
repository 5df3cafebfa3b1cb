/*
 * Sums the voices of the registered channels into 16-bit stereo and keeps the sample clock. With a
 * device open, its thread calls Mix, which advances voices and clock; without one, Update does
 * this from the frame's seconds. Update also removes finished voices in both cases. SoundChannel
 * takes the same lock for its own changes, since Mix may run at any moment.
 */
#include "velmora/engine/sound/Mixer.h"

#include "velmora/engine/sound/SoundChannel.h"
#include "velmora/engine/sound/SoundClip.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>

#include <SDL2/SDL.h>

namespace velmora {

namespace {

constexpr std::uint16_t DeviceBuffer = 512; // stereo samples, 16 ms
// The change of master per stereo sample: 32000 * .005 = 160 steps, so a full fade takes 5 ms.
constexpr float MasterStep = 1 / (SoundClip::Rate * .005f);
constexpr float Straight = .8f; // linear up to here

// Soft clipping: many loud sounds together would crackle if they were cut off hard.
std::int16_t ToSample(float sum) {
	const float size = std::abs(sum);
	// The curve continues the straight part with the same slope and approaches 1, so the result
	// fits 16 bits however large the sum is. A sum of 1 becomes .8 + .2 * tanh(1), about .952.
	const float bent = size < Straight ? size
									   : Straight + (1 - Straight) * std::tanh((size - Straight) / (1 - Straight));
	return static_cast<std::int16_t>(std::lrint(std::copysign(bent, sum) * 32767));
}

// Asking the sound library on a machine that has neither a card nor a sound server only fills the console.
bool HasSound() {
	const char* folder = std::getenv("XDG_RUNTIME_DIR");
	const std::filesystem::path runtime = folder ? folder : "";
	std::error_code error;
	return std::getenv("SDL_AUDIODRIVER") || std::getenv("PULSE_SERVER") ||
		std::filesystem::exists("/dev/snd/controlC0", error) ||
		std::filesystem::exists(runtime / "pulse/native", error) ||
		std::filesystem::exists(runtime / "pipewire-0", error);
}

} // namespace

Mixer::Mixer() = default;

Mixer::~Mixer() { CloseDevice(); }

void Mixer::CloseDevice() {
	if (device == 0) return;
	// Closing waits for a running callback, and the callback takes the lock in Mix. Holding the
	// lock here could block both threads forever.
	SDL_CloseAudioDevice(device);
	SDL_QuitSubSystem(SDL_INIT_AUDIO);
	device = 0;
}

bool Mixer::OpenDevice() {
	if (device != 0) return true;
	if (!HasSound()) return false;
	if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
	SDL_AudioSpec wanted{};
	wanted.freq = SoundClip::Rate;
	wanted.format = AUDIO_S16SYS;
	wanted.channels = 2;
	wanted.samples = DeviceBuffer;
	wanted.userdata = this;
	wanted.callback = [](void* mixer, Uint8* bytes, int size) {
		static_cast<Mixer*>(mixer)->Mix(
			{reinterpret_cast<std::int16_t*>(bytes), static_cast<std::size_t>(size) / sizeof(std::int16_t)});
	};
	// No changes to the format are allowed, so SDL converts where the hardware differs and Mix can
	// rely on stereo at 32 kHz.
	device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
	if (device == 0) {
		SDL_QuitSubSystem(SDL_INIT_AUDIO);
		return false;
	}
	// SDL opens devices paused; the callbacks begin with this call.
	SDL_PauseAudioDevice(device, 0);
	return true;
}

void Mixer::Update(double seconds) {
	const std::scoped_lock guard(lock);
	if (device == 0 && !paused) {
		// A frame of 1/60 s is 533.33 samples: 533 are spent now and the rest is carried over, so
		// the clock does not fall behind.
		unspent += seconds * SoundClip::Rate;
		const auto length = static_cast<std::int64_t>(unspent);
		unspent -= static_cast<double>(length);
		time += length;
		EachVoice([&](SoundVoice& voice) { voice.Skip(length); });
	}
	for (auto* channel : channels) channel->RemoveSilent();
	std::erase_if(leftOver, [](const SoundVoice& voice) { return voice.isOver(); });
}

void Mixer::SetPaused(bool wanted) {
	const std::scoped_lock guard(lock);
	paused = wanted;
}

void Mixer::Mix(std::span<std::int16_t> samples) {
	const std::scoped_lock guard(lock);
	std::size_t count = samples.size();
	// During a pause only as many samples are mixed as the fade still needs: from a master of .5
	// about 80 stereo samples, or 160 values. Once master is 0 the count is 0, and neither voices
	// nor clock move.
	if (paused) count = std::min(count, 2 * static_cast<std::size_t>(std::ceil(master / MasterStep)));
	sum.assign(count, 0);
	EachVoice([&](SoundVoice& voice) { voice.AddTo(sum); });
	time += static_cast<std::int64_t>(count / 2);
	for (std::size_t i = 0; i < count; ++i) {
		samples[i] = ToSample(sum[i] * master);
		// The gain changes after the right side only, so both sides of a sample get the same.
		if (i % 2 == 1) master = std::clamp(master + (paused ? -MasterStep : MasterStep), 0.f, 1.f);
	}
	std::ranges::fill(samples.subspan(count), std::int16_t(0));
}

void Mixer::Add(SoundChannel& channel) {
	const std::scoped_lock guard(lock);
	channels.push_back(&channel);
}

void Mixer::Remove(SoundChannel& channel) {
	const std::scoped_lock guard(lock);
	std::erase(channels, &channel);
	// The voices move to the mixer and fade out there, because the channel is about to be gone and
	// a sudden cut would click.
	if (channel.own) channel.sounds.push_back(std::move(*channel.own));
	for (auto& sound : channel.sounds) {
		sound.End();
		leftOver.push_back(std::move(sound));
	}
}

template<class Action>
void Mixer::EachVoice(Action action) {
	for (auto* channel : channels) {
		if (channel->own) action(*channel->own);
		for (auto& sound : channel->sounds) action(sound);
	}
	for (auto& voice : leftOver) action(voice);
}

} // namespace velmora

#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/engine/sound/SoundVoice.h"

#include <atomic>
#include <mutex>
#include <vector>

namespace velmora {

class SoundChannel;

// The software audio mixer: sums all channels for the audio device, which pulls samples on its own thread. Without a
// device nothing is heard, but playback advances with the frames, so waiting for a sound to end takes the same time.
class Mixer : public ProcessWide<Mixer> {
public:
	static std::shared_ptr<Mixer> MakeDefault() { return std::make_shared<Mixer>(); }

	Mixer();
	~Mixer();
	Mixer(const Mixer&) = delete;
	Mixer& operator=(const Mixer&) = delete;

	// False when the machine has none that works.
	bool OpenDevice();
	// Ends the device's thread, which would go on asking for silence during a pause.
	void CloseDevice();

	// Once a frame, with its unscaled seconds.
	void Update(double seconds);

	// While paused everything stands still; what was playing still counts as playing.
	void SetPaused(bool paused);

	// Fills interleaved stereo samples at 32 kHz. The audio callback calls it.
	void Mix(std::span<std::int16_t> samples);

private:
	friend class SoundChannel;

	void Add(SoundChannel& channel);
	void Remove(SoundChannel& channel);
	template<class Action>
	void EachVoice(Action action);

	mutable std::mutex lock; // guards everything below, and the voices of all channels
	std::vector<SoundChannel*> channels;
	std::vector<SoundVoice> leftOver; // voices of removed channels, fading out
	std::vector<float> sum;
	std::int64_t time = 0; // samples since the start
	double unspent = 0;    // fractional sample carried over to the next frame
	float master = 1;      // falls to 0 for a pause
	bool paused = false;
	std::uint32_t device = 0;
};

} // namespace velmora

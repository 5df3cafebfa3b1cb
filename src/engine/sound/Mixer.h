#pragma once

#include "engine/injection/ProcessWide.h"
#include "engine/sound/SoundVoice.h"

#include <atomic>
#include <mutex>
#include <vector>

class SoundChannel;

// Adds up the sounds of all channels for the machine's sound device, which asks for them on a thread of its own.
// Without a device (none opened, or none there) nothing is heard and playback advances with the frames, so whoever
// waits for a sound to end waits as long as ever.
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

	// The next samples, both sides alternating, 32,000 pairs a second. The device calls it.
	void Mix(std::span<std::int16_t> samples);

private:
	friend class SoundChannel;

	void Add(SoundChannel& channel);
	void Remove(SoundChannel& channel);
	template<class Action>
	void EachVoice(Action action);

	mutable std::mutex lock; // guards everything below, and the voices of all channels
	std::vector<SoundChannel*> channels;
	std::vector<SoundVoice> leftOver; // voices of removed channels, falling silent
	std::vector<float> sum;
	std::int64_t time = 0; // samples since the start
	double unspent = 0;    // part of a sample that the frames have not used up
	float master = 1;      // falls to 0 for a pause
	bool paused = false;
	std::uint32_t device = 0;
};

#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// A sound: 16-bit PCM at 32 kHz, mono or stereo. Pack and Unpack implement the content build's lossless format, which
// takes less than half the space. Short clips are decoded as a whole; music stays packed, and is decoded block by block
// while it plays (see SoundReader).
class SoundClip {
public:
	static constexpr int Rate = 32000;
	static constexpr std::size_t BlockLength = 16384; // samples of one side
	// Longer clips are streamed.
	static constexpr std::size_t LongestDecoded = 10 * Rate;

	// `sides` is the number of audio channels. Stereo samples are interleaved.
	SoundClip(int sides, std::vector<std::int16_t> samples);

	// Throws a FormatException when the bytes are no packed sound.
	static SoundClip Unpack(std::string packed);
	std::string Pack() const;

	int sides() const { return sides_; }
	std::size_t length() const { return length_; }
	double seconds() const { return static_cast<double>(length()) / Rate; }
	bool isStreamed() const { return !packed.empty(); }
	// All samples. Empty while the clip is streamed.
	const std::vector<std::int16_t>& samples() const { return samples_; }
	// Decodes the interleaved samples from `number` * BlockLength on. Only for streamed clips. Throws a FormatException
	// when the block is damaged.
	void DecodeBlock(std::size_t number, std::vector<std::int16_t>& block) const;

private:
	SoundClip(int sides, std::size_t length) : sides_(sides), length_(length) {}

	int sides_;
	std::size_t length_;
	std::vector<std::int16_t> samples_;
	std::string packed;
	std::vector<std::size_t> blockEnds; // offsets in `packed`
};

template<class T>
struct AssetLoader;

template<>
struct AssetLoader<SoundClip> {
	static std::shared_ptr<const SoundClip> Load(const std::string& address);
	static constexpr const char* kind = "sound";
	static constexpr bool onWorker = true;
};

} // namespace velmora

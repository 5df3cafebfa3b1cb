#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// A decoded sound: 16-bit PCM at 32 kHz, mono or stereo. Pack and Unpack implement the content build's lossless format,
// which takes less than half the space and decodes in milliseconds.
class SoundClip {
public:
	static constexpr int Rate = 32000;

	// `sides` is the number of audio channels. Stereo samples are interleaved.
	SoundClip(int sides, std::vector<std::int16_t> samples);

	// Throws a FormatException when the bytes are no packed sound.
	static SoundClip Unpack(std::string_view bytes);
	std::string Pack() const;

	int sides() const { return sides_; }
	std::size_t length() const { return samples_.size() / static_cast<std::size_t>(sides_); }
	double seconds() const { return static_cast<double>(length()) / Rate; }
	const std::vector<std::int16_t>& samples() const { return samples_; }

private:
	int sides_;
	std::vector<std::int16_t> samples_;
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

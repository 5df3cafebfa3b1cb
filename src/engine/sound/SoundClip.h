#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A sound in memory, ready to be mixed: 32,000 samples a second for one side or two. It also knows the form in which
// the content build stores it: without loss, in less than half the space, unpacked in milliseconds.
class SoundClip {
public:
	static constexpr int Rate = 32000;

	// Samples of both sides alternate.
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

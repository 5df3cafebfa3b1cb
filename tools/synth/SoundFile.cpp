/*
 * Converts channels of floating-point samples to a 16-bit clip, limiting the peaks on the way, and
 * writes it as WAV or in the clip's packed form, depending on the path's ending.
 */
#include "SoundFile.h"

#include <cmath>
#include <fstream>
#include <stdexcept>

namespace Synth {
namespace {

// Straight up to 0.6, then ever flatter, never above 0.95.
double Limit(double sample) {
	const double size = std::abs(sample);
	// The curve leaves the straight part with the same slope, so there is no kink at .6. A sample
	// of 1 becomes about .885.
	return size < .6 ? sample : std::copysign(.6 + .35 * std::tanh((size - .6) / .35), sample);
}

std::string WaveBytes(const SoundClip& clip) {
	struct Header {
		char riff[4] = {'R', 'I', 'F', 'F'};
		std::uint32_t sizeBehind = 0;
		char kind[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
		std::uint32_t formatSize = 16;
		std::uint16_t format = 1; // plain samples
		std::uint16_t sides = 0;
		std::uint32_t rate = SoundClip::Rate;
		std::uint32_t bytesPerSecond = 0;
		std::uint16_t bytesPerFrame = 0;
		std::uint16_t bitsPerSample = 16;
		char data[4] = {'d', 'a', 't', 'a'};
		std::uint32_t dataSize = 0;
	} header;
	// The struct goes to the file as it lies in memory, so it must have no padding, and the
	// machine must be little-endian as the format is.
	static_assert(sizeof(Header) == 44);
	header.sides = static_cast<std::uint16_t>(clip.sides());
	header.bytesPerFrame = static_cast<std::uint16_t>(2 * clip.sides());
	header.bytesPerSecond = header.rate * header.bytesPerFrame;
	header.dataSize = static_cast<std::uint32_t>(2 * clip.samples().size());
	// The size leaves out the first 8 bytes: 100 bytes of samples give 136.
	header.sizeBehind = header.dataSize + sizeof(header) - 8;
	std::string bytes(reinterpret_cast<const char*>(&header), sizeof(header));
	return bytes.append(reinterpret_cast<const char*>(clip.samples().data()), header.dataSize);
}

} // namespace

SoundClip ToClip(const std::vector<const std::vector<double>*>& sides) {
	// The first side sets the size, so there must be at least one and all must be equally long.
	std::vector<std::int16_t> samples(sides.size() * sides[0]->size());
	for (std::size_t side = 0; side < sides.size(); ++side) {
		for (std::size_t i = 0; i < sides[side]->size(); ++i) {
			const double sample = std::nearbyint(32767 * Limit((*sides[side])[i]));
			// Samples are interleaved: frame 5 of a stereo clip lands at 10 and 11. The limiter
			// keeps values below 31130, so the cast cannot overflow.
			samples[i * sides.size() + side] = static_cast<std::int16_t>(sample);
		}
	}
	return {static_cast<int>(sides.size()), std::move(samples)};
}

void WriteSoundFile(const std::string& path, const SoundClip& clip) {
	const std::string bytes = path.ends_with(".wav") ? WaveBytes(clip) : clip.Pack();
	std::ofstream file(path, std::ios::binary | std::ios::trunc);
	file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
	// Closing flushes the buffer, so the check below also catches a write that fails only now.
	file.close();
	if (!file) throw std::runtime_error("cannot write " + path);
}

} // namespace Synth

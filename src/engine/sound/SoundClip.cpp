/*
 * Packs sound samples into few bytes and restores them without loss. Packing turns each side into
 * differences, splits these into low and high bytes and compresses them with zstd behind a header.
 * Unpacking checks the header and takes the same steps backwards, so a change to one side of this
 * needs its match in the other.
 */
#include "engine/sound/SoundClip.h"

#include "base/Exception.h"
#include "engine/assets/Assets.h"

#include <cstring>
#include <utility>

#include <zstd.h>

namespace velmora {

namespace {

// Copied to and from the packed bytes as it lies in memory, so the order and size of its fields
// are part of the format.
struct Header {
	char mark[4] = {'S', 'N', 'D', '1'};
	std::uint32_t sides = 0;
	std::uint32_t length = 0;
};

constexpr std::uint32_t LongestClip = SoundClip::Rate * 60 * 10;
constexpr int Level = 3;
constexpr int Differences = 3;

// Third-order delta coding with zigzag signs: a smooth signal becomes small numbers, which compress well.
void ToDifferences(std::vector<std::uint16_t>& samples) {
	// Runs from the end so that each sample still finds its neighbour unchanged; the samples must
	// not be empty, or the first index wraps. 10, 12, 15 become 10, 2, 3, then 10, -8, 1, then 10,
	// -18, 9.
	for (int order = 0; order < Differences; ++order)
		for (std::size_t i = samples.size() - 1; i > 0; --i) samples[i] -= samples[i - 1];
	// The sign moves to the lowest bit, so small negative numbers stay small: -1 becomes 1, 1
	// becomes 2 and -2 becomes 3.
	for (auto& sample : samples) sample = static_cast<std::uint16_t>(sample << 1 ^ (sample >> 15 ? 0xffff : 0));
}

// The inverse, sample by sample.
class Summing {
public:
	// Each sum undoes one order of differences: 10, -18, 9 give 10, 12, 15 again. It depends on
	// all values before, so every side needs a fresh Summing.
	std::uint16_t Next(unsigned stored) {
		auto value = static_cast<std::uint16_t>(stored >> 1 ^ (0u - (stored & 1)));
		for (auto& sum : sums) value = sum = static_cast<std::uint16_t>(sum + value);
		return value;
	}

private:
	std::uint16_t sums[Differences] = {};
};

} // namespace

SoundClip::SoundClip(int sides, std::vector<std::int16_t> samples) : sides_(sides), samples_(std::move(samples)) {}

std::string SoundClip::Pack() const {
	// Channel after channel, each with its low bytes before the high ones, which are nearly all 0. The second channel
	// is stored as its difference from the first.
	std::string bytes;
	bytes.reserve(2 * samples_.size());
	const auto sides = static_cast<std::size_t>(sides_);
	for (std::size_t side = 0; side < sides; ++side) {
		std::vector<std::uint16_t> values(length());
		for (std::size_t i = 0; i < values.size(); ++i) {
			const int other = side > 0 ? samples_[i * sides] : 0;
			// May wrap: -30000 less 30000 is stored as 5536, and adding 30000 in Unpack wraps back
			// to -30000.
			values[i] = static_cast<std::uint16_t>(samples_[i * sides + side] - other);
		}
		if (!values.empty()) ToDifferences(values);
		for (const auto value : values) bytes += static_cast<char>(value & 0xff);
		for (const auto value : values) bytes += static_cast<char>(value >> 8);
	}

	const Header header{.sides = static_cast<std::uint32_t>(sides), .length = static_cast<std::uint32_t>(length())};
	std::string packed(sizeof(header) + ZSTD_compressBound(bytes.size()), '\0');
	std::memcpy(packed.data(), &header, sizeof(header));
	const auto size = ZSTD_compress(
		packed.data() + sizeof(header), packed.size() - sizeof(header), bytes.data(), bytes.size(), Level);
	packed.resize(sizeof(header) + size);
	return packed;
}

SoundClip SoundClip::Unpack(std::string_view packed) {
	Header header;
	const Header expected;
	// Bytes too short for a header leave sides at 0, which the next test refuses.
	if (packed.size() >= sizeof(header)) std::memcpy(&header, packed.data(), sizeof(header));
	if (std::memcmp(header.mark, expected.mark, sizeof(header.mark)) != 0 || header.sides < 1 || header.sides > 2 ||
		header.length > LongestClip)
		throw FormatException("These bytes are no packed sound");

	const std::size_t length = header.length;
	const std::size_t sides = header.sides;
	std::vector<unsigned char> bytes(2 * length * sides);
	const auto size = ZSTD_decompress(
		bytes.data(), bytes.size(), packed.data() + sizeof(header), packed.size() - sizeof(header));
	// An error from zstd comes back as a huge size, so this catches failures as well as too little
	// content.
	if (size != bytes.size()) throw FormatException("A packed sound is damaged");

	std::vector<std::int16_t> samples(length * sides);
	// The first side must be complete before the second, which is added to it.
	for (std::size_t side = 0; side < sides; ++side) {
		const auto* low = bytes.data() + 2 * length * side;
		const auto* high = low + length;
		Summing summing;
		for (std::size_t i = 0; i < length; ++i) {
			const int other = side > 0 ? samples[i * sides] : 0;
			samples[i * sides + side] = static_cast<std::int16_t>(summing.Next(low[i] | high[i] << 8u) + other);
		}
	}
	return {static_cast<int>(sides), std::move(samples)};
}

std::shared_ptr<const SoundClip> AssetLoader<SoundClip>::Load(const std::string& address) {
	return std::make_shared<const SoundClip>(SoundClip::Unpack(Catalogue::Read(address, ".snd")));
}

} // namespace velmora

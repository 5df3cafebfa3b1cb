/*
 * Converts sounds between plain 16-bit samples and a packed form of a header, a table of block
 * sizes and the blocks. Each block is turned into differences, split into low and high bytes, and
 * compressed with zstd on its own, so DecodeBlock can start at any of them. Unpack checks header
 * and sizes first. It then decodes a short clip completely, and keeps the bytes of a long one for
 * DecodeBlock.
 */
#include "velmora/engine/sound/SoundClip.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/assets/Assets.h"

#include <algorithm>
#include <cstring>
#include <span>
#include <utility>

#include <zstd.h>

namespace velmora {

namespace {

// Followed by the packed size of each block, and the blocks.
struct Header {
	// Pack writes this struct as it lies in memory, 12 bytes in the machine's byte order. Changing
	// its fields changes the format.
	char mark[4] = {'S', 'N', 'D', '2'};
	std::uint32_t sides = 0;
	std::uint32_t length = 0;
};

// Ten minutes, or 19,200,000 samples per side. Unpack checks it before sizing anything by the
// header's length.
constexpr std::uint32_t LongestClip = SoundClip::Rate * 60 * 10;
constexpr int Level = 3;
constexpr int Differences = 3;

// Third-order delta coding with zigzag signs: a smooth signal becomes small numbers, which compress well.
void ToDifferences(std::vector<std::uint16_t>& samples) {
	// Each pass runs from the back, so that samples[i - 1] still has its old value. 10, 12, 15, 19
	// becomes 10, 2, 3, 4, then 10, -8, 1, 1, then 10, -18, 9, 0. At least one sample is needed,
	// as size() - 1 wraps at 0.
	for (int order = 0; order < Differences; ++order)
		for (std::size_t i = samples.size() - 1; i > 0; --i) samples[i] -= samples[i - 1];
	// The sign moves to the lowest bit, so small negative numbers also have a high byte of 0: 3
	// becomes 6, and -3 becomes 5.
	for (auto& sample : samples) sample = static_cast<std::uint16_t>(sample << 1 ^ (sample >> 15 ? 0xffff : 0));
}

// The inverse, sample by sample.
class Summing {
public:
	std::uint16_t Next(unsigned stored) {
		auto value = static_cast<std::uint16_t>(stored >> 1 ^ (0u - (stored & 1)));
		// Three running sums undo the three passes at once. After 10, all sums are 10; then -18
		// turns them into -8, 2 and 12, and 12 is the second sample again.
		for (auto& sum : sums) value = sum = static_cast<std::uint16_t>(sum + value);
		return value;
	}

private:
	std::uint16_t sums[Differences] = {};
};

// Channel after channel, each with its low bytes before the high ones, which are nearly all 0. The second channel is
// stored as its difference from the first.
std::string PackBlock(std::span<const std::int16_t> samples, std::size_t sides) {
	std::string bytes;
	bytes.reserve(2 * samples.size());
	for (std::size_t side = 0; side < sides; ++side) {
		std::vector<std::uint16_t> values(samples.size() / sides);
		for (std::size_t i = 0; i < values.size(); ++i) {
			const int other = side > 0 ? samples[i * sides] : 0;
			// The difference of two sides may exceed 16 bits, but it wraps without loss: -30000 -
			// 30000 is stored as 5536, and 5536 + 30000 cast back to 16 bits is -30000.
			values[i] = static_cast<std::uint16_t>(samples[i * sides + side] - other);
		}
		ToDifferences(values);
		for (const auto value : values) bytes += static_cast<char>(value & 0xff);
		for (const auto value : values) bytes += static_cast<char>(value >> 8);
	}
	// The bound is the most that zstd may need, so the compression cannot run out of room; resize
	// then cuts the string to the real size.
	std::string packed(ZSTD_compressBound(bytes.size()), '\0');
	packed.resize(ZSTD_compress(packed.data(), packed.size(), bytes.data(), bytes.size(), Level));
	return packed;
}

void UnpackBlock(std::string_view packed, std::span<std::int16_t> samples, std::size_t sides) {
	// Kept between calls to save allocations, and separate for each thread so that clips can be
	// decoded in parallel.
	thread_local std::vector<unsigned char> bytes;
	bytes.resize(2 * samples.size());
	// zstd reports errors as huge sizes, so this one comparison catches both damaged data and a
	// block of the wrong length.
	if (ZSTD_decompress(bytes.data(), bytes.size(), packed.data(), packed.size()) != bytes.size())
		throw FormatException("A packed sound is damaged");
	const std::size_t length = samples.size() / sides;
	for (std::size_t side = 0; side < sides; ++side) {
		// Each side takes 2 * length bytes. For 4 stereo samples, the second side has its low
		// bytes from 8 and its high bytes from 12.
		const auto* low = bytes.data() + 2 * length * side;
		const auto* high = low + length;
		Summing summing;
		for (std::size_t i = 0; i < length; ++i) {
			// The first side was restored in the previous round of the outer loop, so the order of
			// the sides matters.
			const int other = side > 0 ? samples[i * sides] : 0;
			samples[i * sides + side] = static_cast<std::int16_t>(summing.Next(low[i] | high[i] << 8u) + other);
		}
	}
}

// Rounds up: 16384 samples are one block, 16385 are two, and an empty clip has none.
std::size_t BlockCount(std::size_t length) { return (length + SoundClip::BlockLength - 1) / SoundClip::BlockLength; }

} // namespace

SoundClip::SoundClip(int sides, std::vector<std::int16_t> samples)
	: sides_(sides), length_(samples.size() / static_cast<std::size_t>(sides)), samples_(std::move(samples)) {}

std::string SoundClip::Pack() const {
	const Header header{.sides = static_cast<std::uint32_t>(sides_), .length = static_cast<std::uint32_t>(length_)};
	std::vector<std::uint32_t> sizes;
	std::string blocks;
	const auto sides = static_cast<std::size_t>(sides_);
	for (std::size_t first = 0; first < samples_.size(); first += BlockLength * sides) {
		const std::span rest = std::span(samples_).subspan(first);
		const std::string block = PackBlock(rest.first(std::min(rest.size(), BlockLength * sides)), sides);
		sizes.push_back(static_cast<std::uint32_t>(block.size()));
		blocks += block;
	}
	std::string result(reinterpret_cast<const char*>(&header), sizeof(header));
	result.append(reinterpret_cast<const char*>(sizes.data()), sizes.size() * sizeof(sizes[0]));
	return result + blocks;
}

SoundClip SoundClip::Unpack(std::string packed) {
	Header header;
	const Header expected;
	// With too few bytes the header keeps its defaults. Their mark matches, but 0 sides fails the
	// check below.
	if (packed.size() >= sizeof(header)) std::memcpy(&header, packed.data(), sizeof(header));
	if (std::memcmp(header.mark, expected.mark, sizeof(header.mark)) != 0 || header.sides < 1 || header.sides > 2 ||
		header.length > LongestClip)
		throw FormatException("These bytes are no packed sound");

	SoundClip clip(static_cast<int>(header.sides), header.length);
	std::vector<std::uint32_t> sizes(BlockCount(header.length));
	const std::size_t blocksBegin = sizeof(header) + sizes.size() * sizeof(sizes[0]);
	if (packed.size() < blocksBegin) throw FormatException("A packed sound is damaged");
	std::memcpy(sizes.data(), packed.data() + sizeof(header), blocksBegin - sizeof(header));
	std::size_t end = blocksBegin;
	// Starts with the beginning of the first block, so block n lies between entries n and n + 1.
	// Sizes of 100 and 80 after a 12-byte header and 8 bytes of table give 20, 120 and 200, and
	// the input must then be exactly 200 bytes.
	clip.blockEnds.push_back(end);
	for (const std::uint32_t size : sizes) clip.blockEnds.push_back(end += size);
	if (packed.size() != end) throw FormatException("A packed sound is damaged");

	clip.packed = std::move(packed);
	// The blocks of a streamed clip have not been decoded at this point, so damage inside one
	// shows only when DecodeBlock reaches it.
	if (clip.length_ > LongestDecoded) return clip;
	std::vector<std::int16_t> block;
	for (std::size_t number = 0; number < sizes.size(); ++number) {
		clip.DecodeBlock(number, block);
		clip.samples_.insert(clip.samples_.end(), block.begin(), block.end());
	}
	// A new clip is built from the samples alone. The packed bytes stay behind, which makes
	// isStreamed false.
	return {clip.sides_, std::move(clip.samples_)};
}

void SoundClip::DecodeBlock(std::size_t number, std::vector<std::int16_t>& block) const {
	const auto sides = static_cast<std::size_t>(sides_);
	// The last block may be shorter: of 40000 samples, block 2 holds 40000 - 32768 = 7232 per
	// side. The number must be below the block count, or the subtraction wraps.
	block.resize(std::min(BlockLength, length_ - number * BlockLength) * sides);
	const std::string_view all = packed;
	UnpackBlock(all.substr(blockEnds[number], blockEnds[number + 1] - blockEnds[number]), block, sides);
}

std::shared_ptr<const SoundClip> AssetLoader<SoundClip>::Load(const std::string& address) {
	return std::make_shared<const SoundClip>(SoundClip::Unpack(Catalogue::Read(address, ".snd")));
}

} // namespace velmora

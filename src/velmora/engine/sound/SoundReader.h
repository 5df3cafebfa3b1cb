#pragma once

#include "velmora/engine/sound/SoundClip.h"

namespace velmora {

// Reads the samples of a clip in the order in which they are played. Of a streamed clip it keeps the two blocks that it
// read last, so that resampling may look back and forth between neighbours, or between the end and the start of a loop.
class SoundReader {
public:
	explicit SoundReader(std::shared_ptr<const SoundClip> clip) : clip_(std::move(clip)) {}

	const SoundClip& clip() const { return *clip_; }
	std::int16_t Read(std::size_t index, std::size_t side) {
		const auto sides = static_cast<std::size_t>(clip_->sides());
		if (!clip_->isStreamed()) return clip_->samples()[index * sides + side];
		return BlockOf(index)[index % SoundClip::BlockLength * sides + side];
	}

private:
	struct Block {
		std::size_t number = SIZE_MAX;
		std::vector<std::int16_t> samples;
	};
	const std::vector<std::int16_t>& BlockOf(std::size_t index);

	std::shared_ptr<const SoundClip> clip_;
	Block blocks[2];
	std::size_t recent = 0; // of the two
};

} // namespace velmora

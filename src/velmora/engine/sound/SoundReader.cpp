#include "velmora/engine/sound/SoundReader.h"

#include "velmora/engine/Log.h"

namespace velmora {

const std::vector<std::int16_t>& SoundReader::BlockOf(std::size_t index) {
	const std::size_t number = index / SoundClip::BlockLength;
	if (blocks[recent].number == number) return blocks[recent].samples;
	recent = 1 - recent;
	Block& block = blocks[recent];
	if (block.number != number) {
		block.number = number;
		// A damaged block is silent. This runs on the sound device's thread, which nothing may end.
		if (!Log::Guard("Decoding music", [&] { clip_->DecodeBlock(number, block.samples); }))
			std::ranges::fill(block.samples, std::int16_t(0));
	}
	return block.samples;
}

} // namespace velmora

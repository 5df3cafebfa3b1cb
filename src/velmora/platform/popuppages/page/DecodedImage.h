#pragma once

#include "velmora/engine/picture/Png.h"
#include <string_view>

namespace velmora::Popups {

// A decoded image: a single frame, or all frames of an animation.
struct DecodedImage {
	std::vector<Picture> frames; // never empty
	std::vector<float> delays; // seconds per frame of an animation

	std::int64_t pixelCount() const { return std::ssize(frames) * frames.front().width * frames.front().height; }

	// Decodes PNG, JPEG or GIF, detected by content. Throws for other formats and for more than 4096 x 4096 pixels, or
	// 16384 a side.
	// Animations are truncated where they are damaged or would need too much memory. Thread-safe.
	static DecodedImage Decode(std::string_view bytes);
};

} // namespace velmora::Popups

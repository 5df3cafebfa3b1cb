#pragma once

#include "engine/picture/Png.h"
#include <string_view>

namespace Velmora::Popups {

// The pixels of a page's picture: one frame, or those of an animation, each of them whole.
struct DecodedImage {
	std::vector<Picture> frames; // never empty
	std::vector<float> delays;   // seconds, one for each frame of an animation

	std::int64_t pixelCount() const { return std::ssize(frames) * frames.front().width * frames.front().height; }

	// PNG, JPEG or GIF, told by the bytes. Throws for anything else, and for more than 4096 x 4096 pixels. An animation
	// ends early where it is damaged or would take too much memory. Any thread.
	static DecodedImage Decode(std::string_view bytes);
};

} // namespace Velmora::Popups

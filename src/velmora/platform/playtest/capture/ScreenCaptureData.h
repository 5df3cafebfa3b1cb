#pragma once

#include <cstdint>
#include <vector>

namespace velmora::Playtests {

// One captured frame.
struct ScreenCaptureData {
	int frameNumber = 0;
	int width = 0;
	int height = 0;
	std::vector<std::uint8_t> textureData; // RGB, top row first, without padding
};

} // namespace velmora::Playtests

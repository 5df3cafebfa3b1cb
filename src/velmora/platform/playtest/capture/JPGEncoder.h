#pragma once

#include "velmora/engine/picture/Jpeg.h"
#include "velmora/platform/playtest/capture/AsyncEncoder.h"

namespace velmora::Playtests {

// Compresses frames as JPEG, with a quality from 1 to 100.
class JPGEncoder : public AsyncEncoder {
public:
	explicit JPGEncoder(int quality)
		: AsyncEncoder([quality](const ScreenCaptureData& capture) {
			  return Jpeg::Encode(capture.textureData, capture.width, capture.height, quality);
		  }) {}

	std::string fileExtension() const override { return "jpg"; }
};

} // namespace velmora::Playtests

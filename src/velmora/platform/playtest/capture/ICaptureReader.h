#pragma once

#include "velmora/base/Owned.h"
#include "velmora/engine/picture/RenderTarget.h"
#include "velmora/platform/playtest/capture/ScreenCaptureData.h"

#include <optional>

namespace velmora::Playtests {

// Reads the screen's pixels from the graphics API, scaled down. Setup allocates the resources for a recording and
// Dispose releases them.
class ICaptureReader : public IDisposable {
public:
	virtual void Setup(PixelSize targetResolution) = 0;
	virtual bool isSetUp() const = 0;
	// Empty when the frame could not be read.
	virtual std::optional<ScreenCaptureData> ReadCaptureData(int frameNumber) = 0;
};

} // namespace velmora::Playtests

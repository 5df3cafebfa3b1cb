#pragma once

#include "base/Owned.h"
#include "engine/picture/RenderTarget.h"
#include "platform/playtest/capture/ScreenCaptureData.h"

#include <optional>

namespace Velmora::Playtests {

// Brings the screen's pixels from one graphics API to the processor, scaled down. Disposing releases what Setup took;
// the next recording sets it up again.
class ICaptureReader : public IDisposable {
public:
	virtual void Setup(PixelSize targetResolution) = 0;
	virtual bool isSetUp() const = 0;
	// Absent when the frame could not be read.
	virtual std::optional<ScreenCaptureData> ReadCaptureData(int frameNumber) = 0;
};

} // namespace Velmora::Playtests

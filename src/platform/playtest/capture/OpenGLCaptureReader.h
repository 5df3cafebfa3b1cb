#pragma once

#include "platform/core/logging/IPlatformLogger.h"
#include "platform/playtest/capture/ICaptureReader.h"

namespace Velmora::Playtests {

// Scales the screen down on the graphics device and reads the small picture back at once.
class OpenGLCaptureReader : public ICaptureReader {
public:
	explicit OpenGLCaptureReader(std::shared_ptr<IPlatformLogger> logger) : logger(std::move(logger)) {}

	void Setup(PixelSize targetResolution) override;
	bool isSetUp() const override { return captureTexture.has_value(); }
	std::optional<ScreenCaptureData> ReadCaptureData(int frameNumber) override;
	void Dispose() override;

private:
	const std::shared_ptr<IPlatformLogger> logger;
	std::optional<RenderTarget> captureTexture; // of the screen's size
	std::optional<RenderTarget> copyTexture; // of the recording's
};

} // namespace Velmora::Playtests

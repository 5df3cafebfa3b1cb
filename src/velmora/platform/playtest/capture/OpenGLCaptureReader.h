#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/playtest/capture/ICaptureReader.h"

namespace velmora::Playtests {

// Reads the screen through OpenGL: scales it down on the GPU and reads back the small image.
class OpenGLCaptureReader : public ICaptureReader {
public:
	explicit OpenGLCaptureReader(std::shared_ptr<IPlatformLogger> logger) : logger(std::move(logger)) {}

	void Setup(PixelSize targetResolution) override;
	bool isSetUp() const override { return captureTexture.has_value(); }
	std::optional<ScreenCaptureData> ReadCaptureData(int frameNumber) override;
	void Dispose() override;

private:
	const std::shared_ptr<IPlatformLogger> logger;
	std::optional<RenderTarget> captureTexture; // with the size of the screen
	std::optional<RenderTarget> copyTexture; // with the size of the recording
};

} // namespace velmora::Playtests

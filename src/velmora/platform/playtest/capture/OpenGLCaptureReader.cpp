/*
 * Reads a frame in three steps: copy the screen at full size, scale it into the smaller target,
 * and fetch those pixels. Both targets exist from Setup to Dispose.
 */
#include "velmora/platform/playtest/capture/OpenGLCaptureReader.h"

#include <exception>

namespace velmora::Playtests {

void OpenGLCaptureReader::Setup(PixelSize targetResolution) {
	captureTexture.emplace(RenderTarget::screenSize());
	copyTexture.emplace(targetResolution);
}

std::optional<ScreenCaptureData> OpenGLCaptureReader::ReadCaptureData(int frameNumber) {
	try {
		captureTexture->CopyScreen();
		copyTexture->CopyFrom(*captureTexture);
		const auto [width, height] = copyTexture->size();
		return ScreenCaptureData{frameNumber, width, height, copyTexture->ReadRgb()};
	} catch (const std::exception& failure) {
		logger->LogError(std::string("[OpenGLCaptureReader] Error reading texture: ") + failure.what());
		// An exception costs this one frame; the targets are kept for the next attempt.
		return std::nullopt;
	}
}

void OpenGLCaptureReader::Dispose() {
	captureTexture.reset();
	copyTexture.reset();
}

} // namespace velmora::Playtests

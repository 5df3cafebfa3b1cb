/*
 * Chooses a reader for the graphics API and drives it through a recording. StartRecording sets it
 * up at the reduced size, RecordScreen turns each read into a captured or a dropped event, and
 * stopping releases the reader's resources.
 */
#include "velmora/platform/playtest/capture/ScreenCaptureRecorder.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/engine/device/Device.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/playtest/capture/NullCaptureReader.h"
#include "velmora/platform/playtest/capture/OpenGLCaptureReader.h"

namespace velmora::Playtests {

std::shared_ptr<ScreenCaptureRecorder> ScreenCaptureRecorder::Create(
	IAnalytics& analytics, const std::shared_ptr<IPlatformLogger>& logger, const IPlatformDeviceInfo& deviceInfo) {
	const std::string graphicsApi(RenderTarget::graphicsApi());
	if (graphicsApi == RenderTarget::OpenGLES3)
		return Make<ScreenCaptureRecorder>(std::make_unique<OpenGLCaptureReader>(logger), logger);
	// Any other API is reported first and then gets the null reader, so the recording still runs,
	// with black frames.
	analytics.SendEvent("Playtest:UnsupportedGraphicsDevice",
		{{"graphics_device_type", graphicsApi}, {"graphics_device_name", Device::Current().graphics.name},
			{"platform", NameOf(deviceInfo.system().platform)}});
	return Make<ScreenCaptureRecorder>(std::make_unique<NullCaptureReader>(logger), logger);
}

PixelSize ScreenCaptureRecorder::GetRecordingResolution(PixelSize screen, int targetResolution) {
	// Single precision is intended: with double, 2400 x 1080 would be rounded up to 321 instead of 320.
	const float aspect = static_cast<float>(screen.width) / static_cast<float>(screen.height);
	// Including both screen sides prevents enlarging: 100 x 80 with a target of 144 stays 100 x
	// 80. For 1334 x 750 the short side is 144 and the long one 256.128, rounded up to 257.
	const int shortSide = std::min({targetResolution, screen.width, screen.height});
	if (screen.width > screen.height) return {RoundUp<int>(aspect * static_cast<float>(shortSide)), shortSide};
	return {shortSide, RoundUp<int>(static_cast<float>(shortSide) / aspect)};
}

void ScreenCaptureRecorder::StartRecording(const ExperimentMetadata& metadata) {
	captureReader->Setup(GetRecordingResolution(RenderTarget::screenSize(), metadata.targetResolution));
}

void ScreenCaptureRecorder::RecordScreen(int frameNumber) {
	// True before StartRecording and after StopRecording or Dispose. The frame still counts as
	// dropped, so that listeners hear of every frame number.
	if (!captureReader->isSetUp()) {
		logger->LogWarning("[ScreenCaptureRecorder] CaptureTexture is null.");
		return onDropped.Set(frameNumber);
	}
	auto capture = captureReader->ReadCaptureData(frameNumber);
	if (!capture) return onDropped.Set(frameNumber);
	// Moved into a shared constant object, so listeners can hold on to the pixels without copying
	// them.
	onCaptured.Set(std::make_shared<const ScreenCaptureData>(std::move(*capture)));
}

} // namespace velmora::Playtests

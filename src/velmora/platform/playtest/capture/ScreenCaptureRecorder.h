#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/playtest/capture/ICaptureReader.h"
#include "velmora/platform/playtest/capture/IScreenRecorder.h"

namespace velmora::Playtests {

// Captures the screen at the recording's resolution, with an ICaptureReader for the device's graphics API.
class ScreenCaptureRecorder : public Owned, public IScreenRecorder {
public:
	// Sends an analytics event if the device's graphics API is not supported.
	static std::shared_ptr<ScreenCaptureRecorder> Create(
		IAnalytics& analytics, const std::shared_ptr<IPlatformLogger>& logger, const IPlatformDeviceInfo& deviceInfo);
	ScreenCaptureRecorder(std::unique_ptr<ICaptureReader> captureReader, std::shared_ptr<IPlatformLogger> logger)
		: captureReader(std::move(captureReader)), logger(std::move(logger)) {}
	void Dispose() override { captureReader->Dispose(); }

	// Scales the short side to targetResolution (never enlarging it) and the long side in proportion, rounded up.
	static PixelSize GetRecordingResolution(PixelSize screen, int targetResolution);

	IEventBinder<std::shared_ptr<const ScreenCaptureData>>& onRecordScreenTexture() override { return onCaptured; }
	IEventBinder<int>& onFrameDropped() override { return onDropped; }
	void StartRecording(const ExperimentMetadata& metadata) override;
	void StopRecording(ExperimentResult) override { captureReader->Dispose(); }
	void RecordScreen(int frameNumber) override;

private:
	const std::unique_ptr<ICaptureReader> captureReader;
	const std::shared_ptr<IPlatformLogger> logger;
	BindableEvent<std::shared_ptr<const ScreenCaptureData>> onCaptured{true};
	BindableEvent<int> onDropped{true};
};

} // namespace velmora::Playtests

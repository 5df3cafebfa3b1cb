#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/playtest/capture/ScreenCaptureData.h"
#include "velmora/platform/playtest/recording/IRecordingListener.h"

namespace velmora::Playtests {

// Captures the screen. Each call to RecordScreen raises one of the two events.
class IScreenRecorder : public IRecordingListener, public IDisposable {
public:
	virtual IEventBinder<std::shared_ptr<const ScreenCaptureData>>& onRecordScreenTexture() = 0;
	// The value is the frame number.
	virtual IEventBinder<int>& onFrameDropped() = 0;
	// Call it at the end of a frame, after the screen was drawn.
	virtual void RecordScreen(int frameNumber) = 0;
};

} // namespace velmora::Playtests

#pragma once

#include "base/events/BindableEvent.h"
#include "platform/playtest/capture/ScreenCaptureData.h"
#include "platform/playtest/recording/IRecordingListener.h"

namespace Velmora::Playtests {

// Takes pictures of the screen. Each request is answered by one of the two events.
class IScreenRecorder : public IRecordingListener, public IDisposable {
public:
	virtual IEventBinder<std::shared_ptr<const ScreenCaptureData>>& onRecordScreenTexture() = 0;
	// Carries the frame's number.
	virtual IEventBinder<int>& onFrameDropped() = 0;
	// To be called at the end of a frame, when the screen is drawn.
	virtual void RecordScreen(int frameNumber) = 0;
};

} // namespace Velmora::Playtests

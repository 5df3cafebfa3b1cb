#pragma once

#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"
#include "platform/playtest/capture/ScreenCaptureData.h"

namespace Velmora::Playtests {

struct EncodedTextureData {
	int frameNumber = 0;
	std::string textureBytes;
};

// Compresses captured frames, which may complete in any order. Each is answered by one of the two events, unless its
// token was cancelled: so the frames of an aborted recording never reach the next one.
class ITextureEncoder {
public:
	virtual ~ITextureEncoder() = default;
	virtual IEventBinder<EncodedTextureData>& onEncodingComplete() = 0;
	// Carries the frame's number.
	virtual IEventBinder<int>& onFrameDropped() = 0;
	// Without the dot.
	virtual std::string fileExtension() const = 0;
	virtual Task<> EncodeAsync(std::shared_ptr<const ScreenCaptureData> capture, CancellationToken token) = 0;
};

} // namespace Velmora::Playtests

#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/playtest/capture/ScreenCaptureData.h"

namespace velmora::Playtests {

struct EncodedTextureData {
	int frameNumber = 0;
	std::string textureBytes;
};

// Compresses captured frames, possibly out of order. For each frame one of the two events is raised, unless its token
// was cancelled. So frames of an aborted recording never end up in the next one.
class ITextureEncoder {
public:
	virtual ~ITextureEncoder() = default;
	virtual IEventBinder<EncodedTextureData>& onEncodingComplete() = 0;
	// The value is the frame number.
	virtual IEventBinder<int>& onFrameDropped() = 0;
	// Such as "jpg", without a dot.
	virtual std::string fileExtension() const = 0;
	virtual Task<> EncodeAsync(std::shared_ptr<const ScreenCaptureData> capture, CancellationToken token) = 0;
};

} // namespace velmora::Playtests

/*
 * Compresses one frame on a worker thread and reports the outcome through an event as well as
 * through the returned task.
 */
#include "velmora/platform/playtest/capture/AsyncEncoder.h"

#include "velmora/engine/tasks/WorkerPool.h"

namespace velmora::Playtests {

Task<> AsyncEncoder::EncodeAsync(std::shared_ptr<const ScreenCaptureData> capture, CancellationToken token) {
	EncodedTextureData encoded{capture->frameNumber, {}};
	try {
		encoded.textureBytes = co_await RunOnPool([codec = codec, capture] { return codec(*capture); }, token);
	} catch (const std::exception&) {
		onFrameDropped_.Set(capture->frameNumber);
		// Passes the failure to whoever awaits the task.
		throw;
	}
	onEncodingComplete_.Set(std::move(encoded));
}

} // namespace velmora::Playtests

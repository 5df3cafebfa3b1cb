#pragma once

#include "velmora/platform/playtest/capture/ITextureEncoder.h"

namespace velmora::Playtests {

// Runs an encoder function on worker threads and raises its results on the main thread.
class AsyncEncoder : public Owned, public ITextureEncoder {
public:
	IEventBinder<EncodedTextureData>& onEncodingComplete() override { return onEncodingComplete_; }
	IEventBinder<int>& onFrameDropped() override { return onFrameDropped_; }
	Task<> EncodeAsync(std::shared_ptr<const ScreenCaptureData> capture, CancellationToken token) override;

protected:
	// Copied for each job, since jobs may outlive this object.
	using Codec = std::function<std::string(const ScreenCaptureData& capture)>;
	explicit AsyncEncoder(Codec codec) : codec(std::move(codec)) {}

private:
	const Codec codec;
	BindableEvent<EncodedTextureData> onEncodingComplete_{true};
	BindableEvent<int> onFrameDropped_{true};
};

} // namespace velmora::Playtests

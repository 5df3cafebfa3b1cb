#include "velmora/platform/popuppages/renderer/VideoPlayer.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/popuppages/renderer/GifController.h"
#include "velmora/platform/popuppages/renderer/VideoDecoder.h"

namespace velmora::Popups {

namespace {

// The largest size that fits into a texture page of 512 x 512 pixels.
constexpr int FrameWidth = 480;
constexpr int FrameHeight = 256;

} // namespace

Task<> VideoPlayer::Play(CancellationToken token) {
	try {
		if (!url.starts_with("http")) throw ArgumentException("It has no web address.");
		HttpResponse response = co_await GetHttp(url, token);
		if (!response.isSuccess()) throw Exception(response.error);
		co_await PlayBytes(std::move(response.body), token);
	} catch (const std::exception& failure) {
		Log::Warning("The video " + url + " cannot be played: " + failure.what());
	}
}

Task<> VideoPlayer::PlayBytes(std::string bytes, CancellationToken token) {
	const auto decoder = co_await RunOnPool(
		[bytes = std::move(bytes), files = libraries] { return std::make_shared<VideoDecoder>(bytes, files); }, token);
	for (double due = 0;;) {
		auto frame = co_await RunOnPool([decoder] { return decoder->NextFrame(FrameWidth, FrameHeight); }, token);
		const Sprite sprite = Sprite::Of(std::move(frame.picture));
		co_await WaitUntil([&] { return isActive() && PrepareToDraw(sprite) && Clock().gameTime >= due; }, token);
		Image& image = *object().Find<Image>();
		image.SetSprite(sprite);
		image.SetTint(Color::White);
		due = std::max(due + frame.duration, Clock().gameTime);
	}
}

} // namespace velmora::Popups

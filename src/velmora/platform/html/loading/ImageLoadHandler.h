#pragma once

#include "velmora/platform/html/boxes/CssBox.h"

#include <any>
#include <functional>

namespace velmora::Html {

class HtmlContainerInt;

// Loads an image for a box. The host may supply it; otherwise the source is a data URI, a file or a URL, which is
// downloaded and cached. Files are read on a worker; decoding and the callback run on the main thread. A failure is
// reported to the container, and the callback gets no image. After Dispose, it is never called.
class ImageLoadHandler final : public IDisposable, public std::enable_shared_from_this<ImageLoadHandler> {
public:
	using LoadCompleteCallback = std::function<void(std::shared_ptr<RImage> image, RRect rectangle, bool isAsync)>;

	ImageLoadHandler(HtmlContainerInt& container, LoadCompleteCallback onComplete)
		: container(container), onComplete(std::move(onComplete)) {}

	void LoadImage(const std::string& source, const HtmlAttributes& attributes);
	void Dispose() override { onComplete = nullptr; }

private:
	void OnHostAnswer(const std::string& path, const std::any& image, RRect rectangle);
	void LoadFromInlineData(std::string_view source);
	void LoadFromPath(const std::string& source);
	void TryLoad(const std::function<void()>& load);
	void LoadFromUrl(const std::string& url);
	void LoadFromFile(const std::string& path);
	void Decode(const std::string& path, const std::function<std::string()>& readBytes);
	void Fail(std::string message, std::exception_ptr error, bool isAsync);
	void Complete(std::shared_ptr<RImage> image, bool isAsync);
	// Null if the handler was destroyed or disposed.
	static std::shared_ptr<ImageLoadHandler> LockIfWaiting(const std::weak_ptr<ImageLoadHandler>& handler);

	HtmlContainerInt& container;
	LoadCompleteCallback onComplete;
	RRect imageRectangle;
	bool isHostAnswerAsync = false;
};

} // namespace velmora::Html

#pragma once

#include "platform/html/boxes/CssBox.h"

#include <any>
#include <functional>

namespace Velmora::Html {

class HtmlContainerInt;

// Loads one image for one box. The host is asked first; else the source is a data URI, a file, or a URL that goes
// through the download cache. Files are read on a worker, but decoding and calling back happen on the main thread. A
// failure is reported to the container and completes without an image. Once disposed, it never calls back.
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
	void LoadFromUrl(const std::string& url);
	void LoadFromFile(const std::string& path);
	void Decode(const std::string& path, const std::function<std::string()>& readBytes);
	void Fail(std::string message, std::exception_ptr error, bool isAsync);
	void Complete(std::shared_ptr<RImage> image, bool isAsync);
	// Null when the handler is gone or disposed.
	static std::shared_ptr<ImageLoadHandler> LockIfWaiting(const std::weak_ptr<ImageLoadHandler>& handler);

	HtmlContainerInt& container;
	LoadCompleteCallback onComplete;
	RRect imageRectangle;
	bool isHostAnswerAsync = false;
};

} // namespace Velmora::Html

/*
 * Turns an image source into a decoded image and hands it to the callback at most once. LoadImage
 * offers the source to the host first and then chooses between inline data, a file and a URL,
 * where a downloaded URL continues as a file. The routes meet in Complete, which empties
 * onComplete; an empty onComplete thus marks a handler that is finished or disposed. Work that
 * ends later holds only a weak pointer, and LockIfWaiting drops its result if nobody waits any
 * more. The handler must be owned by a shared_ptr, or these weak pointers would be empty.
 */
#include "velmora/platform/html/loading/ImageLoadHandler.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/html/ArgChecker.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/loading/ImageDownloader.h"
#include "velmora/platform/html/loading/Sources.h"
#include "velmora/platform/html/text/Scan.h"

#include <filesystem>
#include <future>

namespace velmora::Html {

namespace {

// Decodes a data URI such as "data:image/png;base64,...".
std::optional<std::string> BytesOfDataUri(std::string_view uri) {
	const std::size_t comma = uri.find(',');
	bool isImage = false;
	bool isBase64 = false;
	// For "data:image/png;base64,AAAA" the parts are "image/png" and "base64", which set one flag
	// each, and "AAAA" is the data.
	for (const std::string_view part : Tokenize(Slice(uri, uri.find(':') + 1, comma), ";")) {
		isImage = isImage || StartsWithIgnoreCase(Trim(part), "image/");
		isBase64 = isBase64 || EqualsIgnoreCase(Trim(part), "base64");
	}
	if (comma == NotFound || !isImage) return std::nullopt;
	const std::string_view data = Trim(uri.substr(comma + 1));
	// Without the "base64" part the data is plain text with percent escapes.
	return isBase64 ? FromBase64(data) : Sources::PercentDecode(data);
}

} // namespace

void ImageLoadHandler::LoadImage(const std::string& source, const HtmlAttributes& attributes) {
	const auto args = std::make_shared<HtmlImageLoadEventArgs>(
		source, attributes, [weak = weak_from_this()](const std::string& path, const std::any& image, RRect rectangle) {
			if (const auto self = LockIfWaiting(weak)) self->OnHostAnswer(path, image, rectangle);
		});
	container.RaiseHtmlImageLoadEvent(args);
	// Set only after the event was raised, so an answer given during the event counts as
	// synchronous. A later one counts as asynchronous, unless the container avoids asynchronous
	// loading.
	isHostAnswerAsync = !container.avoidAsyncImagesLoading;
	// onComplete is empty if the host's answer has already completed the loading or the handler
	// was disposed during the event.
	if (args->handled || !onComplete) return;
	TryLoad([&] {
		// An empty source is not reported as an error; the callback just gets no image.
		if (source.empty()) return Complete(nullptr, false);
		StartsWithIgnoreCase(source, "data:image") ? LoadFromInlineData(source) : LoadFromPath(source);
	});
}

void ImageLoadHandler::TryLoad(const std::function<void()>& load) {
	try {
		load();
	} catch (const std::exception&) {
		Fail("Exception in handling image source", std::current_exception(), false);
	}
}

void ImageLoadHandler::OnHostAnswer(const std::string& path, const std::any& image, RRect rectangle) {
	// Stored in a member because a path may finish loading much later, when Complete passes the
	// rectangle on.
	imageRectangle = rectangle;
	// An image takes precedence over a path. With neither, loading completes without an image.
	if (!image.has_value() && !path.empty()) return TryLoad([&] { LoadFromPath(path); });
	Complete(image.has_value() ? container.adapter().ConvertImage(image) : nullptr, isHostAnswerAsync);
}

void ImageLoadHandler::LoadFromInlineData(std::string_view source) {
	const std::optional<std::string> bytes = BytesOfDataUri(source);
	std::shared_ptr<RImage> image = bytes ? container.adapter().ImageFromStream(*bytes) : nullptr;
	if (!image) return Fail("Failed extract image from inline data", nullptr, false);
	Complete(std::move(image), false);
}

void ImageLoadHandler::LoadFromPath(const std::string& source) {
	if (Sources::IsRemote(source)) return LoadFromUrl(source);
	if (const auto path = Sources::TryGetFilePath(source)) return LoadFromFile(*path);
	Fail("Failed load image, invalid source: " + source, nullptr, false);
}

void ImageLoadHandler::LoadFromUrl(const std::string& url) {
	const std::string path = Sources::GetLocalfileName(url);
	// An empty cache file does not count as cached, so the image is downloaded again.
	if (Files::Exists(path) && std::filesystem::file_size(path) > 0) return LoadFromFile(path);

	ImageDownloader* downloader = container.GetImageDownloader();
	ArgChecker::AssertArgNotNull(downloader, "imageDownloader");
	downloader->DownloadImage(url, path, !container.avoidAsyncImagesLoading,
		[weak = weak_from_this(), url, path](const std::exception_ptr& error) {
			const auto self = LockIfWaiting(weak);
			if (!self) return;
			error ? self->Fail("Failed to load image from URL: " + url, error, true) : self->LoadFromFile(path);
		});
}

void ImageLoadHandler::LoadFromFile(const std::string& path) {
	// A missing file gives no image, but unlike a failed decoding it is not reported.
	if (!Files::Exists(path)) return Complete(nullptr, true);
	const auto read = [path] { return Files::ReadAllBytes(path); };
	if (container.avoidAsyncImagesLoading) return Decode(path, read);

	WorkerPool::Start([weak = weak_from_this(), path, read] {
		// The future transfers the bytes or the exception to the main thread.
		std::packaged_task reading(read);
		reading();
		MainThread::Post([weak, path, bytes = reading.get_future().share()] {
			if (const auto self = LockIfWaiting(weak)) self->Decode(path, [&] { return bytes.get(); });
		});
	});
}

void ImageLoadHandler::Decode(const std::string& path, const std::function<std::string()>& readBytes) {
	std::shared_ptr<RImage> image;
	// The bytes are fetched inside the guard, so an exception that the worker stored in the future
	// appears here and is treated like a decoding error. The image then stays null, and Complete
	// still runs.
	container.Guard(HtmlRenderErrorType::Image, "Failed to load image from disk: " + path,
		[&] { image = container.adapter().ImageFromStream(readBytes()); });
	Complete(std::move(image), true);
}

void ImageLoadHandler::Fail(std::string message, std::exception_ptr error, bool isAsync) {
	container.ReportError(HtmlRenderErrorType::Image, std::move(message), std::move(error));
	Complete(nullptr, isAsync);
}

void ImageLoadHandler::Complete(std::shared_ptr<RImage> image, bool isAsync) {
	// The callback is taken out before it is called, so a second completion finds none, and the
	// function object stays alive even if it disposes the handler.
	if (const auto callback = std::exchange(onComplete, nullptr)) callback(std::move(image), imageRectangle, isAsync);
}

std::shared_ptr<ImageLoadHandler> ImageLoadHandler::LockIfWaiting(const std::weak_ptr<ImageLoadHandler>& handler) {
	std::shared_ptr<ImageLoadHandler> locked = handler.lock();
	return locked && locked->onComplete ? locked : nullptr;
}

} // namespace velmora::Html

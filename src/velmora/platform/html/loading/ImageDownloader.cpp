/*
 * Fetches an image over HTTP, writes it to its cache file and tells the waiting callbacks how it
 * went. Requests are keyed by file path: the first one starts the download, later ones for the
 * same path only add their callback to its entry. The blocking and the asynchronous way both end
 * in OnDownloaded, which turns the response into a file or an exception, removes the entry and
 * runs the callbacks.
 */
#include "velmora/platform/html/loading/ImageDownloader.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/html/loading/Sources.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

static std::exception_ptr Store(const std::string& filePath, const HttpResponse& response) {
	if (!response.isSuccess()) {
		return std::make_exception_ptr(
			Exception(response.error.empty() ? "Failed to download image, unknown error" : response.error));
	}
	const std::string contentType(response.Header("Content-Type"));
	if (!StartsWithIgnoreCase(contentType, "image")) {
		return std::make_exception_ptr(Exception("Failed to load image, not image content type: " + contentType));
	}
	try {
		Files::WriteAllBytes(filePath, response.body);
		return nullptr;
	} catch (const FileException&) {
		return std::make_exception_ptr(
			Exception("Failed to move downloaded image from temp to cache location", std::current_exception()));
	}
}

void ImageDownloader::DownloadImage(
	const std::string& url, const std::string& filePath, bool isAsync, DownloadFileAsyncCallback callback) {
	// An existing entry keeps its request, so the URL of a later call with the same file path is
	// not used; its callback gets the result of the first one.
	const auto [entry, isNew] = downloads.try_emplace(filePath, HttpRequest(url));
	entry->second.callbacks.push_back(std::move(callback));
	if (!isNew) return;

	HttpRequest& request = entry->second.request;
	request.SetTimeout(Sources::DownloadTimeoutInSeconds);
	// Safe, since this object owns the request, and a destroyed request does not call back.
	if (isAsync)
		return request.Send([this, filePath](const HttpResponse& response) { OnDownloaded(filePath, response); });
	request.Send();
	OnDownloaded(filePath, request.Wait());
}

void ImageDownloader::OnDownloaded(std::string filePath, const HttpResponse& response) {
	const std::exception_ptr error = Store(filePath, response);
	// Removed first, since a callback may dispose the page.
	const auto download = downloads.extract(filePath);
	// The extracted node owns the callbacks, so they outlive a Dispose that clears the map during
	// the loop.
	for (const auto& callback : download.mapped().callbacks) Log::Guard("image download", [&] { callback(error); });
}

} // namespace velmora::Html

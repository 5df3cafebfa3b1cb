#pragma once

#include "velmora/base/Owned.h"
#include "velmora/engine/net/Http.h"

#include <map>

namespace velmora::Html {

// Downloads a page's images into cache files. Requests for the same file share one download. Files are written
// atomically.
class ImageDownloader final : public IDisposable {
public:
	// `error` is null on success.
	using DownloadFileAsyncCallback = std::function<void(const std::exception_ptr& error)>;

	// If not asynchronous, blocks and calls back before returning.
	void DownloadImage(
		const std::string& url, const std::string& filePath, bool isAsync, DownloadFileAsyncCallback callback);
	// Cancels all downloads without calling their callbacks.
	void Dispose() override { downloads.clear(); }

private:
	struct Download {
		HttpRequest request;
		std::vector<DownloadFileAsyncCallback> callbacks;
	};

	void OnDownloaded(std::string filePath, const HttpResponse& response);

	std::map<std::string, Download> downloads; // by file path
};

} // namespace velmora::Html

#pragma once

#include "base/Owned.h"
#include "engine/net/Http.h"

#include <map>

namespace Velmora::Html {

// Downloads the images of one page into cache files, each file once however many boxes wait for it. A file appears
// whole or not at all.
class ImageDownloader final : public IDisposable {
public:
	// The error is null when the file is there.
	using DownloadFileAsyncCallback = std::function<void(const std::exception_ptr& error)>;

	// Unless asynchronous, it blocks and calls back before it returns.
	void DownloadImage(
		const std::string& url, const std::string& filePath, bool isAsync, DownloadFileAsyncCallback callback);
	// Stops all downloads. Those who wait are not called.
	void Dispose() override { downloads.clear(); }

private:
	struct Download {
		HttpRequest request;
		std::vector<DownloadFileAsyncCallback> callbacks;
	};

	void OnDownloaded(std::string filePath, const HttpResponse& response);

	std::map<std::string, Download> downloads; // by file
};

} // namespace Velmora::Html

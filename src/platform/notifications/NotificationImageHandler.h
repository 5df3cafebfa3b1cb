#pragma once

#include "platform/core/Result.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/core/networking/IPlatformNetworkingInternal.h"

namespace Velmora {

// The pictures of notifications. The device's scheduler wants a local file, so they are downloaded, or copied from the
// shipped files, into a cache folder ahead of time. A file is named by the SHA-256 of its URL and kept for 30 days.
// Requests for one URL share one download.
class NotificationImageHandler : public Owned {
public:
	NotificationImageHandler(
		std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<IPlatformNetworkingInternal> networking);

	// Makes the folder and deletes what is too old.
	void Initialize();
	// These two give the cached file's path.
	Task<Result<std::string>> DownloadAndCacheImage(std::string url);
	Result<std::string> FetchCachedImage(const std::string& url) const;
	// Whether the URL is the path of a file that the scheduler can read as it is.
	static bool ExistsLocally(const std::string& url);
	void ClearCachedImages();

private:
	// Absent for a URL without a file extension.
	std::optional<std::string> CachePathOf(const std::string& url) const;
	Task<Result<std::string>> Download(std::string url);
	Result<std::string> ReadShipped(const std::string& url) const;
	Result<std::string> StoreImageForURL(const std::string& url, const std::string& image) const;

	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::string directory;
	std::map<std::string, Completion<Result<std::string>>> downloads;
};

} // namespace Velmora

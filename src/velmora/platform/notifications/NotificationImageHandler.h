#pragma once

#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"

namespace velmora {

// Caches images for notifications, since the device's scheduler requires local files. Images are downloaded or copied
// from the shipped files. File names are SHA-256 hashes of the URL; files are deleted after 30 days. Requests for the
// same URL share one download.
class NotificationImageHandler : public Owned {
public:
	NotificationImageHandler(
		std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<IPlatformNetworkingInternal> networking);

	// Creates the folder and deletes expired files.
	void Initialize();
	// Both return the path of the cached file.
	Task<Result<std::string>> DownloadAndCacheImage(std::string url);
	Result<std::string> FetchCachedImage(const std::string& url) const;
	// Whether the URL is a file path that the scheduler can read directly.
	static bool ExistsLocally(const std::string& url);
	void ClearCachedImages();

private:
	// Empty for a URL without a file extension.
	std::optional<std::string> CachePathOf(const std::string& url) const;
	Task<Result<std::string>> Download(std::string url);
	Result<std::string> ReadShipped(const std::string& url) const;
	Result<std::string> StoreImageForURL(const std::string& url, const std::string& image) const;

	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::string directory;
	std::map<std::string, Completion<Result<std::string>>> downloads;
};

} // namespace velmora

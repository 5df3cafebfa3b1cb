#include "velmora/platform/notifications/NotificationImageHandler.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/files/PlatformFolders.h"

#include <filesystem>

namespace velmora {

namespace {

constexpr double MaxAgeInDays = 30;
constexpr PlatformNetworkingOptions DownloadOptions{
	.exponentialBackoffMaxAttempts = 3, .overrideJsonEncoding = true, .maxRetryIntervalInSeconds = 3};

bool IsShipped(const std::string& url) {
	return ToLower(url).starts_with(ToLower(Folders::Current().shipped)) && !url.contains("/../");
}

// An image that may not be opened counts as missing.
bool IsFile(const std::string& path) {
	std::error_code ignored;
	return std::filesystem::is_regular_file(path, ignored);
}

std::string ExtensionOf(const std::string& url) {
	std::string_view path = url;
	if (!IsShipped(url)) {
		if (!ToLower(url).starts_with("http://") && !ToLower(url).starts_with("https://")) return {};
		path.remove_prefix(path.find("//") + 2);
		path = path.substr(0, path.find_first_of("?#"));
	}
	const std::size_t slash = path.rfind('/');
	const std::size_t dot = path.rfind('.');
	const bool hasOne = slash != path.npos && dot != path.npos && dot > slash && dot + 1 < path.size();
	return hasOne ? std::string(path.substr(dot)) : "";
}

} // namespace

NotificationImageHandler::NotificationImageHandler(
	std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<IPlatformNetworkingInternal> networking)
	: logger(std::move(logger)),
	  networking(std::move(networking)),
	  directory(Files::Join(PlatformFilesPath(), "Notifications/ImageCache")) {}

void NotificationImageHandler::Initialize() {
	std::vector<std::string> files;
	try {
		Files::CreateFolder(directory);
		files = Files::FilesIn(directory);
	} catch (const FileException&) {
		return; // the error is reported when an image is stored
	}
	for (const std::string& path : files) {
		try {
			if (Files::LastWriteTime(path).AddDays(MaxAgeInDays) >= DateTime::UtcNow()) continue;
			logger->LogDebug("Image cache expired for " + path);
			Files::Delete(path);
		} catch (const FileException&) {
			logger->LogError(std::current_exception(), "Image cache expired for file " + path + " failed");
		}
	}
}

void NotificationImageHandler::ClearCachedImages() {
	logger->LogInfo("Clearing image cache");
	std::vector<std::string> files;
	try {
		files = Files::FilesIn(directory);
	} catch (const FileException&) {
		return logger->LogError("Error fetching cache files for deletion: {0}", {}, {TextOf(std::current_exception())});
	}
	for (const std::string& path : files) {
		try {
			Files::Delete(path);
		} catch (const FileException&) {
			logger->LogError("Error deleting file '{0}': {1}", {}, {path, TextOf(std::current_exception())});
		}
	}
	logger->LogInfo("Image cache cleared");
}

bool NotificationImageHandler::ExistsLocally(const std::string& url) {
	return !IsBlank(url) && !IsShipped(url) && IsFile(url);
}

std::optional<std::string> NotificationImageHandler::CachePathOf(const std::string& url) const {
	const std::string extension = ExtensionOf(url);
	if (extension.empty()) return std::nullopt;
	return Files::Join(directory, ToUpper(Sha256Hex(url)) + extension);
}

Result<std::string> NotificationImageHandler::FetchCachedImage(const std::string& url) const {
	const auto path = CachePathOf(url);
	if (path && IsFile(*path)) return *path;
	return FailureWith("Image cache not found");
}

Task<Result<std::string>> NotificationImageHandler::DownloadAndCacheImage(std::string url) {
	if (auto cached = FetchCachedImage(url); cached.IsSuccessful()) co_return cached;
	logger->LogInfo("Fetching image: " + url);
	const auto [entry, isNew] = downloads.try_emplace(url);
	const Completion<Result<std::string>> outcome = entry->second;
	if (!isNew) {
		logger->LogDebug("Reusing existing download task: " + url);
		co_return co_await outcome;
	}
	// If this task is cancelled, others waiting for the same download are cancelled, too.
	const ScopeExit end([&] {
		downloads.erase(url);
		outcome.TryCancel();
	});
	logger->LogDebug("Starting new download: " + url);
	const Result<std::string> image = co_await Download(url);
	logger->LogInfo("Download completed: " + url + ", " + (image.IsSuccessful() ? "Success" : "Failed"));
	const Result<std::string> path = image.IsSuccessful() ? StoreImageForURL(url, image.value()) : image;
	outcome.TrySet(path);
	co_return path;
}

Task<Result<std::string>> NotificationImageHandler::Download(std::string url) {
	logger->LogDebug("Sending network request: " + url);
	if (IsShipped(url)) co_return ReadShipped(url);
	const auto response = co_await networking->SendRequestAsync<JsonValue>(HTTPMethod::Get, url, DownloadOptions);
	if (response.error || IsWebPage(response)) {
		const std::string reason = response.error ? response.error->message : WebPageReceived;
		logger->LogError("Download failed: " + url + ", " + reason);
		co_return FailureWith(reason);
	}
	logger->LogDebug("Download successful: {0}, {1} bytes", {}, {url, response.rawData.size()});
	co_return response.rawData;
}

Result<std::string> NotificationImageHandler::ReadShipped(const std::string& url) const {
	try {
		const std::string image = Files::ReadAllBytes(url);
		logger->LogDebug("Streaming asset loaded successfully: {0}, {1} bytes", {}, {url, image.size()});
		return image;
	} catch (const FileException& fault) {
		logger->LogError("Failed to load streaming asset: " + url + ", " + fault.message());
		return std::current_exception();
	} catch (const std::exception& fault) {
		logger->LogError("Error loading streaming asset: " + url + ", " + fault.what());
		return std::current_exception();
	}
}

Result<std::string> NotificationImageHandler::StoreImageForURL(const std::string& url, const std::string& image) const {
	const auto path = CachePathOf(url);
	if (!path) return FailureWith("Invalid URL " + url);
	try {
		Files::WriteAllBytes(*path, image);
	} catch (const FileException& fault) {
		logger->LogError("Failed to stored cache for URL '" + url + "' due to exception: " + fault.message());
		return std::current_exception();
	}
	logger->LogDebug("Stored cache for URL '" + url + "' on path '" + *path + "'.");
	return *path;
}

} // namespace velmora

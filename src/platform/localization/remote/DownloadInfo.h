#pragma once

#include "base/Enum.h"

#include <functional>
#include <optional>

namespace Velmora {

// How the download of a language ended. Latest: an earlier download is as new. UserCancel: the caller's test refused
// it. DownloadS3Error: the service named a file, but that could not be fetched or stored.
ENUM(LocalizationStatus, SameLanguageDownloaded, DifferentLanguageDownloaded, Latest, UserCancel, NotFound, ServerError,
	NetworkError, DownloadS3Error);

struct DownloadInfo {
	std::string path;
	std::string language; // as the service described it
};

using DownloadCallback = std::function<void(LocalizationStatus status, const std::optional<DownloadInfo>& download)>;

} // namespace Velmora

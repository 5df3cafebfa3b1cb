#pragma once

#include "velmora/base/Enum.h"

#include <functional>
#include <optional>

namespace velmora {

// The result of a language download. Latest: the previously downloaded file is up to date. UserCancel: rejected by the
// caller's InfoTest. DownloadS3Error: the file could not be downloaded or saved.
ENUM(LocalizationStatus, SameLanguageDownloaded, DifferentLanguageDownloaded, Latest, UserCancel, NotFound, ServerError,
	NetworkError, DownloadS3Error);

struct DownloadInfo {
	std::string path;
	std::string language; // as named by the service
};

using DownloadCallback = std::function<void(LocalizationStatus status, const std::optional<DownloadInfo>& download)>;

} // namespace velmora

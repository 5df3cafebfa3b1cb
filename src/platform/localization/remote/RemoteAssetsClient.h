#pragma once

#include "engine/tasks/Task.h"
#include "platform/localization/remote/DownloadInfo.h"
#include "platform/localization/remote/LocalizationInfo.h"

namespace Velmora {

// Downloads newer language files from the asset service. It asks where the current file lies, compares its version
// with that of an earlier download, and stores the file with its description. Applying the file is left to
// Localization::DownloadFromRemoteAssetsAsync.
class RemoteAssetsClient : public Owned {
public:
	static constexpr const char* Platform = "android";

	// Decides whether the described file is wanted. May be empty.
	using InfoTest = std::function<bool(const LocalizationInfo& info)>;

	struct InfoResult {
		LocalizationStatus status;
		std::optional<LocalizationInfo> info = {};
	};
	struct DownloadResult {
		LocalizationStatus status;
		std::optional<DownloadInfo> download = {};
	};

	// The service's base URLs, from the platform's settings.
	static std::string ProductionUrl();
	static std::string StagingUrl();

	RemoteAssetsClient(std::string apiUrl, std::string projectName, std::int64_t buildNumber);

	// The time-out, in seconds, bounds the request for the description only.
	Task<DownloadResult> DownloadLocalizationFile(std::string langId, InfoTest onInfo, std::int32_t requestTimeout);
	Task<InfoResult> GetLocalizationInfoFromServer(std::string language, std::int32_t requestTimeout);
	// Absent when it failed; an earlier download is then untouched.
	Task<std::optional<DownloadInfo>> GetLanguageFromServer(LocalizationInfo metaData);
	std::string GetLocalizationUrl(const std::string& language) const;

private:
	const std::string apiUrl;
	const std::string projectName;
	const std::int64_t buildNumber;
};

} // namespace Velmora

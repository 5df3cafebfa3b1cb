#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/localization/remote/DownloadInfo.h"
#include "velmora/platform/localization/remote/LocalizationInfo.h"

namespace velmora {

// Downloads updated language files from the asset service. It requests the description of the current file, compares
// its version with the last download, and saves the file with its description. To download and also apply a file, use
// Localization::DownloadFromRemoteAssetsAsync.
class RemoteAssetsClient : public Owned {
public:
	static constexpr const char* Platform = "android";

	// Decides whether to download the described file. May be empty.
	using InfoTest = std::function<bool(const LocalizationInfo& info)>;

	struct InfoResult {
		LocalizationStatus status;
		std::optional<LocalizationInfo> info = {};
	};
	struct DownloadResult {
		LocalizationStatus status;
		std::optional<DownloadInfo> download = {};
	};

	// The base URLs of the service, from PlatformSettings.
	static std::string ProductionUrl();
	static std::string StagingUrl();

	RemoteAssetsClient(std::string apiUrl, std::string projectName, std::int64_t buildNumber);

	// The timeout (in seconds) applies only to requesting the description.
	Task<DownloadResult> DownloadLocalizationFile(std::string langId, InfoTest onInfo, std::int32_t requestTimeout);
	Task<InfoResult> GetLocalizationInfoFromServer(std::string language, std::int32_t requestTimeout);
	// Empty on failure, which leaves an earlier download unchanged.
	Task<std::optional<DownloadInfo>> GetLanguageFromServer(LocalizationInfo metaData);
	std::string GetLocalizationUrl(const std::string& language) const;

private:
	const std::string apiUrl;
	const std::string projectName;
	const std::int64_t buildNumber;
};

} // namespace velmora

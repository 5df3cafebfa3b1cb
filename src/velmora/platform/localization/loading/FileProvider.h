#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/localization/loading/MetaData.h"
#include "velmora/platform/localization/remote/LocalizationInfo.h"

#include <optional>

namespace velmora::LocalizationInternal {

// Locates and reads the localization files: resources in the asset catalogue, built files in the shipped folder,
// downloads in the app's data folder. Missing files give an empty result. So do unreadable built or downloaded files,
// after logging an error.
class FileProvider {
public:
	// Functions with a language id throw ArgumentException when it is no valid file name.
	static std::string BuiltLanguagePath(const std::string& langId);
	static std::string BuiltMetaDataPath();
	static std::string DownloadedLanguagesPath();
	static std::string DownloadedLanguagePath(const std::string& langId);
	static std::string DownloadedLanguageMetaDataPath(const std::string& langId);

	// Throw an exception when the file is malformed, since that is a build error.
	static std::optional<MetaData> ReadResourceMetaDataAsset();
	static std::optional<LanguageData> ReadResourceLanguageAsset(const std::string& langId);

	static Task<std::optional<LanguageData>> ReadBuiltLanguageAsync(std::string langId);
	static Task<std::optional<MetaData>> ReadBuiltMetaDataAsync();
	static std::optional<MetaData> ReadBuiltMetaDataSynchronously();

	// Empty unless the downloaded file is newer than builtVersion.
	static Task<std::optional<LanguageData>> ReadDownloadedLanguageAsync(std::string langId, std::string builtVersion);
	static Task<std::optional<LocalizationInfo>> ReadDownloadedLanguageMetaDataAsync(std::string langId);
};

} // namespace velmora::LocalizationInternal

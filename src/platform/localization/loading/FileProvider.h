#pragma once

#include "engine/tasks/Task.h"
#include "platform/localization/loading/MetaData.h"
#include "platform/localization/remote/LocalizationInfo.h"

#include <optional>

namespace Velmora::LocalizationInternal {

// Knows where each file of localization lies and reads it into its record. Resources come from the asset catalogue,
// built files from the shipped folder, downloads from the persistent one. A missing file gives nothing; so does an
// unreadable built or downloaded one, which is logged too.
class FileProvider {
public:
	// Those with a language id throw ArgumentException when it is no plain file name.
	static std::string BuiltLanguagePath(const std::string& langId);
	static std::string BuiltMetaDataPath();
	static std::string DownloadedLanguagesPath();
	static std::string DownloadedLanguagePath(const std::string& langId);
	static std::string DownloadedLanguageMetaDataPath(const std::string& langId);

	// A malformed resource is a fault of the build, and throws.
	static std::optional<MetaData> ReadResourceMetaDataAsset();
	static std::optional<LanguageData> ReadResourceLanguageAsset(const std::string& langId);

	static Task<std::optional<LanguageData>> ReadBuiltLanguageAsync(std::string langId);
	static Task<std::optional<MetaData>> ReadBuiltMetaDataAsync();
	static std::optional<MetaData> ReadBuiltMetaDataSynchronously();

	// Only when it is newer than the built version.
	static Task<std::optional<LanguageData>> ReadDownloadedLanguageAsync(std::string langId, std::string builtVersion);
	static Task<std::optional<LocalizationInfo>> ReadDownloadedLanguageMetaDataAsync(std::string langId);
};

} // namespace Velmora::LocalizationInternal

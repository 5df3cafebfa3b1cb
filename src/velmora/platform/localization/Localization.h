#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/localization/languages/LanguageInfo.h"
#include "velmora/platform/localization/remote/DownloadInfo.h"

#include <functional>
#include <optional>

namespace velmora {

class ITokenFormatter;
class RemoteAssetsClient;

// The interface for choosing and loading languages; Localizer then provides the texts. The selected language is stored
// on the device. Main thread only.
//
// Shipped files are read synchronously, so all tasks except the download complete inside the call.
class Localization {
public:
	using Callback = std::function<void()>;

	// Empty as long as no language was selected and no metadata is loaded.
	static const std::string& GetSelectedLanguageId();
	static const LanguageInfo* GetSelectedLanguageInfo();
	static LanguageEnum GetSelectedLanguageEnum();
	// The supported language that best matches the device's locale.
	static std::string GetDefaultLanguageId();
	static const LanguageInfo* GetDefaultLanguageInfo();
	// Empty until the metadata is loaded.
	static const std::vector<LanguageInfo>& GetSupportedLanguages();
	// False until a language has been selected and loaded.
	static bool HasStrings();

	static const ITokenFormatter& tokenFormatter();
	static void SetTokenFormatter(std::shared_ptr<const ITokenFormatter> formatter);

	static IEventBinder<>& stringsLoaded();
	// Raised at the update point after a language was selected.
	static IEventBinder<>& languageChanged();

	static Task<> LoadMetaDataAsync(Callback onComplete = {});
	// Reloads the strings of the selected language. If none was selected yet, only the metadata is loaded.
	static Task<> LoadLanguageStringsAsync();
	// Selects a language and loads its strings, with the default language as fallback. Without an id, uses the
	// previously selected language.
	static Task<> SetPreferredLanguageAsync(std::optional<std::string> languageId, Callback onComplete = {});
	// Downloads the selected language's strings from the asset service. If they are newer than the shipped ones, they
	// replace them until the app ends. The timeout is in seconds.
	static Task<> DownloadFromRemoteAssetsAsync(
		std::shared_ptr<RemoteAssetsClient> client, DownloadCallback onComplete, std::int32_t requestTimeout);
};

} // namespace velmora

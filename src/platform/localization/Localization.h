#pragma once

#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"
#include "platform/localization/languages/LanguageInfo.h"
#include "platform/localization/remote/DownloadInfo.h"

#include <functional>
#include <optional>

namespace Velmora {

class ITokenFormatter;
class RemoteAssetsClient;

// The facade of localization: which languages there are, which one is selected, and the loading of their strings. The
// texts themselves come from Localizer. The selection outlives the process. Main thread only.
//
// Shipped files are read inside the call, so all tasks but the download have ended when it returns.
class Localization {
public:
	using Callback = std::function<void()>;

	// Empty while there is neither a stored choice nor metadata.
	static const std::string& GetSelectedLanguageId();
	static const LanguageInfo* GetSelectedLanguageInfo();
	static LanguageEnum GetSelectedLanguageEnum();
	// The supported language that suits the device best.
	static std::string GetDefaultLanguageId();
	static const LanguageInfo* GetDefaultLanguageInfo();
	// Empty until the metadata is loaded.
	static const std::vector<LanguageInfo>& GetSupportedLanguages();
	// False until a language has been selected and loaded.
	static bool HasStrings();

	static const ITokenFormatter& tokenFormatter();
	static void SetTokenFormatter(std::shared_ptr<const ITokenFormatter> formatter);

	static IEventBinder<>& stringsLoaded();
	// Comes at the update point after a selection.
	static IEventBinder<>& languageChanged();

	static Task<> LoadMetaDataAsync(Callback onComplete = {});
	// Reloads the selected language. Before the first selection it keeps the metadata only.
	static Task<> LoadLanguageStringsAsync();
	// Selects and loads a language, with the default one as its fallback. Absent: the one selected before.
	static Task<> SetPreferredLanguageAsync(std::optional<std::string> languageId, Callback onComplete = {});
	// Merges the service's file of the selected language over the shipped one, if it is newer, until the process ends.
	// The time-out is in seconds.
	static Task<> DownloadFromRemoteAssetsAsync(
		std::shared_ptr<RemoteAssetsClient> client, DownloadCallback onComplete, std::int32_t requestTimeout);
};

} // namespace Velmora

#pragma once

#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"
#include "platform/localization/loading/MainThreadCallback.h"
#include "platform/localization/loading/MetaData.h"
#include "platform/localization/remote/DownloadInfo.h"

namespace Velmora {
class RemoteAssetsClient;
}

namespace Velmora::LocalizationInternal {

using MainThreadDownloadCallback = MainThreadCallback<LocalizationStatus, const std::optional<DownloadInfo>&>;

// Does the loading behind the Localization facade: fills the DataHolder from the shipped files and from downloads, and
// raises the facade's events. When a step fails, the task fails and neither callback nor event follows.
class DataLoader {
public:
	static BindableEvent<>& stringsLoaded();
	static BindableEvent<>& languageChanged();

	// Both do nothing while metadata is there. The first reads the resource, which is required, the second the file.
	static Task<> LoadMetaDataAsync(MainThreadCallback<> onComplete = {});
	static void LoadMetaData();
	static void ReadLocalizationMetadata(const std::optional<MetaData>& metaData);

	static Task<> LoadLanguageStringsAsync(MainThreadCallback<> onComplete = {});
	// Throws ArgumentException for an empty id.
	static Task<> SetPreferredLanguageAsync(std::string languageId, MainThreadCallback<> onComplete = {});
	// There is no callback when another language was selected meanwhile.
	static Task<> DownloadFromRemoteAssetsAsync(
		std::shared_ptr<RemoteAssetsClient> client, MainThreadDownloadCallback onComplete, std::int32_t requestTimeout);
};

} // namespace Velmora::LocalizationInternal

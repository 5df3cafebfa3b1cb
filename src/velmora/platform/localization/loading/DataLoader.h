#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/localization/loading/MainThreadCallback.h"
#include "velmora/platform/localization/loading/MetaData.h"
#include "velmora/platform/localization/remote/DownloadInfo.h"

namespace velmora {
class RemoteAssetsClient;
}

namespace velmora::LocalizationInternal {

using MainThreadDownloadCallback = MainThreadCallback<LocalizationStatus, const std::optional<DownloadInfo>&>;

// Loads shipped and downloaded language files into the DataHolder, and raises the events of Localization. If loading
// fails, the task fails and neither callbacks nor events follow.
class DataLoader {
public:
	static BindableEvent<>& stringsLoaded();
	static BindableEvent<>& languageChanged();

	// Both do nothing if the metadata is already loaded. The first reads it from the asset catalogue, where it is
	// required; the second reads the built file.
	static Task<> LoadMetaDataAsync(MainThreadCallback<> onComplete = {});
	static void LoadMetaData();
	static void ReadLocalizationMetadata(const std::optional<MetaData>& metaData);

	static Task<> LoadLanguageStringsAsync(MainThreadCallback<> onComplete = {});
	// Throws ArgumentException for an empty id.
	static Task<> SetPreferredLanguageAsync(std::string languageId, MainThreadCallback<> onComplete = {});
	// onComplete is not called if another language is selected in the meantime.
	static Task<> DownloadFromRemoteAssetsAsync(
		std::shared_ptr<RemoteAssetsClient> client, MainThreadDownloadCallback onComplete, std::int32_t requestTimeout);
};

} // namespace velmora::LocalizationInternal

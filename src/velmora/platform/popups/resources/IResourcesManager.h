#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/popups/display/IPopupData.h"

namespace velmora::Popups {

// The file names that can replace each placeholder of a page, such as "{{hero}}".
using Transformation = OrderedMap<std::string, std::vector<std::string>>;

struct OnResourceDownloadedEventArgs {
	std::string id;
	std::shared_ptr<IPopupData> data;
	Transformation transformation;
	std::int32_t downloadQueueCount = 0; // popups still waiting for download
};

struct OnResourceErrorDownloadEventArgs {
	std::string id;
	std::string errorMessage;
	std::int32_t downloadQueueCount = 0;
};

// The popups that a source needs on the device.
struct PopupListUpdate {
	std::string source;
	std::vector<std::string> popupIds;
};

struct OnDownloadPopupEventArgs {
	std::string id;
};

struct OnDownloadPopupErrorEventArgs {
	std::string id;
	std::string errorMessage;
};

struct DownloadCallbacks {
	std::string source;
	Callback<OnDownloadPopupEventArgs> downloadCallback = {};
	Callback<OnDownloadPopupErrorEventArgs> downloadErrorCallback = {};
};

// Manages downloaded popups. Callers use a source name of their own to specify the popups they need, and are notified
// when one of them is ready or has failed. Popups that are ready remain available.
class IResourcesManager : public IDisposable {
public:
	using PopupDataById = OrderedMap<std::string, std::shared_ptr<IPopupData>>;

	virtual IEventBinder<OnResourceDownloadedEventArgs>& onResourceDownloaded() = 0;
	virtual IEventBinder<OnResourceErrorDownloadEventArgs>& onResourceErrorDownload() = 0;

	// Adds popups to the source's list. Those whose download has failed are downloaded again.
	virtual void UpdatePopupsToDownload(const PopupListUpdate& update) = 0;
	// Replaces the source's list.
	virtual void OverridePopupsToDownload(const PopupListUpdate& update) = 0;
	// Removes popups from the source's list. Their files are kept.
	virtual void RemovePopupsToDownload(const PopupListUpdate& update) = 0;
	virtual std::optional<std::vector<std::string>> GetPopupListBySource(const std::string& source) const = 0;

	// Each source can have one callback of each kind. These functions use only the matching callback from the argument.
	virtual void RegistryOnDownloadCallback(const DownloadCallbacks& callbacks) = 0;
	virtual void RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks) = 0;
	virtual void RemoveOnDownloadCallback(const std::string& source) = 0;
	virtual void RemoveOnDownloadErrorCallback(const std::string& source) = 0;

	virtual void ResumeDownload() = 0;
	virtual void PauseDownload() = 0;

	// Whether the popup became ready since the app was started.
	virtual bool IsResourcesAvailable(const std::string& popupId) const = 0;
	// Whether the popup is ready or requested by any source.
	virtual bool IsPopupIdOnList(const std::string& popupId) const = 0;
	// Whether the last download failed and the popup was not queued again.
	virtual bool HasDownloadFailed(const std::string& popupId) const = 0;
	// The data of all popups that are ready.
	virtual const PopupDataById& GetPopupData() const = 0;
	// Null until the popup is ready.
	virtual std::shared_ptr<IPopupData> GetPopupDataById(const std::string& popupId) const = 0;
	// The path functions return an empty text when the id is no valid file name.
	virtual std::string GetPopupFolderPath(const std::string& popupId) const = 0;
	virtual std::string GetPopupHtmlPath(const std::string& popupId) const = 0;
	virtual std::string GetPopupMetadataPath(const std::string& popupId) const = 0;
	// Rewrites the cached page: replaces each image placeholder by its file with the index `order`, then applies the
	// additional replacements.
	virtual bool TransformPopup(const IPopupData& popupData, const TextMap& additionalTransformation, int order) = 0;
};

} // namespace velmora::Popups

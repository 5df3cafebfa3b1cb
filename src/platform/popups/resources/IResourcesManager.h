#pragma once

#include "base/events/BindableEvent.h"
#include "platform/core/Callback.h"
#include "platform/popups/display/IPopupData.h"

namespace Velmora::Popups {

// For each placeholder of a page, such as "{{hero}}", the names of the files that may replace it.
using Transformation = OrderedMap<std::string, std::vector<std::string>>;

struct OnResourceDownloadedEventArgs {
	std::string id;
	std::shared_ptr<IPopupData> data;
	Transformation transformation;
	std::int32_t downloadQueueCount = 0; // popups that still wait
};

struct OnResourceErrorDownloadEventArgs {
	std::string id;
	std::string errorMessage;
	std::int32_t downloadQueueCount = 0;
};

// The popups that one caller, the source, wants on the device.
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

// The entry to downloaded popups. Callers, each under a source name of its own, say which popups they want on the
// device, and are called back when one of theirs is ready or has failed. A popup that became ready stays so.
class IResourcesManager : public IDisposable {
public:
	using PopupDataById = OrderedMap<std::string, std::shared_ptr<IPopupData>>;

	virtual IEventBinder<OnResourceDownloadedEventArgs>& onResourceDownloaded() = 0;
	virtual IEventBinder<OnResourceErrorDownloadEventArgs>& onResourceErrorDownload() = 0;

	// Adds to the source's list.
	virtual void UpdatePopupsToDownload(const PopupListUpdate& update) = 0;
	// Replaces it.
	virtual void OverridePopupsToDownload(const PopupListUpdate& update) = 0;
	// Takes ids off the list; their files stay.
	virtual void RemovePopupsToDownload(const PopupListUpdate& update) = 0;
	virtual std::optional<std::vector<std::string>> GetPopupListBySource(const std::string& source) const = 0;

	// A source has one callback of each kind. Each registration takes only its own kind from the record.
	virtual void RegistryOnDownloadCallback(const DownloadCallbacks& callbacks) = 0;
	virtual void RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks) = 0;
	virtual void RemoveOnDownloadCallback(const std::string& source) = 0;
	virtual void RemoveOnDownloadErrorCallback(const std::string& source) = 0;

	virtual void ResumeDownload() = 0;
	virtual void PauseDownload() = 0;

	// Whether the popup has become ready in this run of the app.
	virtual bool IsResourcesAvailable(const std::string& popupId) const = 0;
	// Whether it is ready or some source wants it.
	virtual bool IsPopupIdOnList(const std::string& popupId) const = 0;
	// Whether its download has failed and nobody has queued it again.
	virtual bool HasDownloadFailed(const std::string& popupId) const = 0;
	// Of all ready popups.
	virtual const PopupDataById& GetPopupData() const = 0;
	// Null until the popup is ready.
	virtual std::shared_ptr<IPopupData> GetPopupDataById(const std::string& popupId) const = 0;
	// Paths are empty for an id that is no plain file name.
	virtual std::string GetPopupFolderPath(const std::string& popupId) const = 0;
	virtual std::string GetPopupHtmlPath(const std::string& popupId) const = 0;
	virtual std::string GetPopupMetadataPath(const std::string& popupId) const = 0;
	// Writes the cached page anew: each image placeholder gets its file of that order, then the additional
	// replacements are made.
	virtual bool TransformPopup(const IPopupData& popupData, const TextMap& additionalTransformation, int order) = 0;
};

} // namespace Velmora::Popups

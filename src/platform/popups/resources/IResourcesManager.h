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

// The downloaded popups, as the scheduler and the controllers see them.
class IResourcesManager {
public:
	virtual ~IResourcesManager() = default;

	virtual IEventBinder<OnResourceDownloadedEventArgs>& onResourceDownloaded() = 0;
	// Whether the popup has become ready in this run of the app.
	virtual bool IsResourcesAvailable(const std::string& popupId) const = 0;
	// Whether it is ready or some source wants it.
	virtual bool IsPopupIdOnList(const std::string& popupId) const = 0;
	// Null until the popup is ready.
	virtual std::shared_ptr<IPopupData> GetPopupDataById(const std::string& popupId) const = 0;
	// Paths are empty for an id that is no plain file name.
	virtual std::string GetPopupFolderPath(const std::string& popupId) const = 0;
	virtual std::string GetPopupHtmlPath(const std::string& popupId) const = 0;
	// Writes the cached page anew: each image placeholder gets its file of that order, then the additional
	// replacements are made.
	virtual bool TransformPopup(const IPopupData& popupData, const TextMap& additionalTransformation, int order) = 0;
};

} // namespace Velmora::Popups

#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/popuppages/page/PopupConfig.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Popups {

// Loads the images of a page. They are read from the popup's folder; those with a web URL from the root folder, or
// downloaded in parallel. Pages cannot access any other file on the device.
struct PageResources {
	std::string rootFolder;
	std::string popupId;
	std::shared_ptr<IPlatformLogger> logger;
};

// Throws when an image is missing, a download fails, or all images together exceed 100 million pixels. Images that
// cannot be decoded are logged and stay empty.
Task<> LoadResources(std::shared_ptr<PopupConfig> page, PageResources resources, CancellationToken token);

} // namespace velmora::Popups

#pragma once

#include "engine/tasks/Task.h"
#include "platform/popuppages/page/PopupConfig.h"

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Popups {

// Gives the pictures of a page their pixels. They lie in the popup's folder; those with a web address are taken from
// the root folder, or else downloaded, all at once. A page cannot name any other file of the device.
struct PageResources {
	std::string rootFolder;
	std::string popupId;
	std::shared_ptr<IPlatformLogger> logger;
};

// Throws when a picture is missing, a download fails, or all together have more than 100 million pixels. One that
// cannot be decoded is logged and stays without data.
Task<> LoadResources(std::shared_ptr<PopupConfig> page, PageResources resources, CancellationToken token);

} // namespace Velmora::Popups

#pragma once

#include "velmora/platform/popups/display/IPopupData.h"

namespace velmora {
class IPlatformThreading;
}

namespace velmora::Popups {

// Creates the display data for the popup's category. For unsupported categories, sends an analytics event and returns
// null.
std::shared_ptr<IPopupData> CreatePopupDataObject(const Popup& popup, IPlatformThreading& threading);

} // namespace velmora::Popups

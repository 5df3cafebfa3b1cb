#pragma once

#include "platform/popups/display/IPopupData.h"

namespace Velmora {
class IPlatformThreading;
}

namespace Velmora::Popups {

// The display data of the popup's category. A category that cannot be shown is reported and gives null.
std::shared_ptr<IPopupData> CreatePopupDataObject(const Popup& popup, IPlatformThreading& threading);

} // namespace Velmora::Popups

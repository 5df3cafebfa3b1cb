#pragma once

#include "velmora/platform/popups/PopupOffersOptions.h"

namespace velmora::Popups {

// The game's renderers for custom elements, by the value of the HTML attribute "custom-renderer".
using CustomRendererProvider = OrderedMap<std::string, std::shared_ptr<ICustomObjectRenderer>>;

} // namespace velmora::Popups

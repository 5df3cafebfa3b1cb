#pragma once

#include "velmora/platform/popups/records/Popup.h"

namespace velmora::Popups {

// Serializes a popup for the cache.
std::string SerializePopup(const Popup& popup);
// Throws when the data is invalid.
Popup DeserializePopup(std::string_view bytes);

} // namespace velmora::Popups

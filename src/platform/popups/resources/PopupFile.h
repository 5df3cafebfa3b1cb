#pragma once

#include "platform/popups/records/Popup.h"

namespace Velmora::Popups {

// The record file of a cached popup.
std::string SerializePopup(const Popup& popup);
// Throws when the bytes are no popup.
Popup DeserializePopup(std::string_view bytes);

} // namespace Velmora::Popups

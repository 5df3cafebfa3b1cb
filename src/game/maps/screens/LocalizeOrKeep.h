#pragma once

#include "velmora/platform/localization/Localizer.h"

namespace critters {

// For fields that contain either a localization key or plain text.
inline LocalizedString LocalizeOrKeep(const std::string& keyOrText) {
	return Localizer::FindRawText(keyOrText) ? Localizer::Localize(keyOrText) : LocalizedString(keyOrText);
}

} // namespace critters

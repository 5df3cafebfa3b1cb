#pragma once

#include "platform/localization/Localizer.h"

// For fields that contain either a localization key or plain text.
inline Velmora::LocalizedString LocalizeOrKeep(const std::string& keyOrText) {
	using Velmora::Localizer;
	return Localizer::FindRawText(keyOrText) ? Localizer::Localize(keyOrText) : Velmora::LocalizedString(keyOrText);
}

#pragma once

#include "platform/localization/Localizer.h"

// For a field that holds either a key or a finished text.
inline Velmora::LocalizedString LocalizeOrKeep(const std::string& keyOrText) {
	using Velmora::Localizer;
	return Localizer::FindRawText(keyOrText) ? Localizer::Localize(keyOrText) : Velmora::LocalizedString(keyOrText);
}

#pragma once

#include "velmora/platform/localization/LocalizedString.h"

namespace velmora {

// A localized text prepared for a certain type of label. Right-to-left text needs different processing for each type.
class FormattedLocalizedString {
public:
	// RichText: an interface label with markup tags. Text: an interface label without. TextMesh: a label in the game
	// world.
	NESTED_ENUM(EFormattedFor, None, RichText, Text, TextMesh);

	FormattedLocalizedString() = default;
	FormattedLocalizedString(LocalizedString localized, EFormattedFor formattedFor)
		: localized(std::move(localized)), formattedFor_(formattedFor) {}

	const std::string& text() const { return localized.text(); }
	LanguageEnum language() const { return localized.language(); }
	EFormattedFor formattedFor() const { return formattedFor_; }
	const std::string& ToText() const { return text(); }

private:
	LocalizedString localized{{}, LanguageEnum::Unknown};
	EFormattedFor formattedFor_ = EFormattedFor::None;
};

} // namespace velmora

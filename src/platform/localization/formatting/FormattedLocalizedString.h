#pragma once

#include "platform/localization/LocalizedString.h"

namespace Velmora {

// A localized string prepared for one kind of label. A right-to-left text is shaped and ordered differently for each.
class FormattedLocalizedString {
public:
	// RichText: a label of the interface that reads tags. Text: one that does not. TextMesh: a label in the world.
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

} // namespace Velmora

#pragma once

#include "platform/localization/languages/LanguageEnum.h"

namespace Velmora {

ENUM(TextProcessingMode, None, AllUpperCase, AllLowerCase, FirstUpperCase, TitleCase);

// A text for the player and the language that it is taken to be in, whose casing rules it follows. It goes wherever a
// string does. A blank text is stored as the empty one.
class LocalizedString {
public:
	// In the selected language.
	LocalizedString();
	explicit LocalizedString(std::string text);
	LocalizedString(std::string text, LanguageEnum language);

	const std::string& text() const { return text_; }
	LanguageEnum language() const { return language_; }
	const std::string& ToText() const { return text_; }
	operator const std::string&() const { return text_; }
	operator std::string_view() const { return text_; }

	LocalizedString ToUpper() const;
	LocalizedString ToLower() const;
	// These two make everything else lower case.
	LocalizedString ToFirstUpper() const;
	LocalizedString ToTitleCase() const;
	LocalizedString ToProcessingMode(TextProcessingMode processingMode) const;

	// The culture of a supported language; empty, which is the invariant one, for any other.
	static std::string_view GetCultureInfo(LanguageEnum language);

private:
	std::string text_;
	LanguageEnum language_;
};

} // namespace Velmora

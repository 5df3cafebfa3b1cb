#pragma once

#include "velmora/platform/localization/languages/LanguageEnum.h"

namespace velmora {

ENUM(TextProcessingMode, None, AllUpperCase, AllLowerCase, FirstUpperCase, TitleCase);

// A localized text and its language, which determines the rules for upper and lower case. Converts to a string. A text
// of only white space is treated as empty.
class LocalizedString {
public:
	// Both use the selected language.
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
	// Both convert all other letters to lower case.
	LocalizedString ToFirstUpper() const;
	LocalizedString ToTitleCase() const;
	LocalizedString ToProcessingMode(TextProcessingMode processingMode) const;

	// The culture name of a supported language. Empty (invariant culture) for any other.
	static std::string_view GetCultureInfo(LanguageEnum language);

private:
	std::string text_;
	LanguageEnum language_;
};

} // namespace velmora

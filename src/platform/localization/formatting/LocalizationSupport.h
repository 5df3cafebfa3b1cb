#pragma once

#include "platform/localization/languages/LanguageEnum.h"

namespace Velmora::LocalizationInternal {

// Prepares texts of languages that labels cannot draw as they are stored; that is Arabic. Markup tags, bracketed parts
// and placeholders are kept out of the shaping and stay readable for the label.
//
// forRTL says that the label lays its characters from the right, so that it can break lines; it gets them reversed.
class LocalizationSupport {
public:
	using ProcessorFunction = std::string (*)(std::string_view text);

	static bool NeedsSupport(LanguageEnum language) { return language == LanguageEnum::Arabic; }
	static bool IsRightToLeft(LanguageEnum language);
	static std::string ApplyLanguageSupport(std::string_view text, LanguageEnum language, bool forRTL);
	// Line by line; "|" ends a line too.
	static std::string ProcessWithSpecialCharacters(std::string_view text, ProcessorFunction processor, bool forRTL);
	// <color="#FF0000"> becomes <color=#FF0000>.
	static std::string RemoveUnnecessaryHtmlQuotes(std::string text);
};

} // namespace Velmora::LocalizationInternal

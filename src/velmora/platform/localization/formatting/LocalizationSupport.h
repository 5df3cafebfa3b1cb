#pragma once

#include "velmora/platform/localization/languages/LanguageEnum.h"

namespace velmora::LocalizationInternal {

// Prepares texts for labels that cannot display them as stored, which currently affects Arabic. Markup tags, bracketed
// parts and placeholders are left unchanged.
//
// forRTL: the label arranges characters from right to left itself, so that it can wrap lines. It needs them in reverse
// order.
class LocalizationSupport {
public:
	using ProcessorFunction = std::string (*)(std::string_view text);

	static bool NeedsSupport(LanguageEnum language) { return language == LanguageEnum::Arabic; }
	static bool IsRightToLeft(LanguageEnum language);
	static std::string ApplyLanguageSupport(std::string_view text, LanguageEnum language, bool forRTL);
	// Processes each line separately. "|" counts as a line break.
	static std::string ProcessWithSpecialCharacters(std::string_view text, ProcessorFunction processor, bool forRTL);
	// Converts <color="#FF0000"> to <color=#FF0000>.
	static std::string RemoveUnnecessaryHtmlQuotes(std::string text);
};

} // namespace velmora::LocalizationInternal

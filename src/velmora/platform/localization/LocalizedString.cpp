#include "velmora/platform/localization/LocalizedString.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localization.h"

namespace velmora {

LocalizedString::LocalizedString() : LocalizedString(std::string()) {}

LocalizedString::LocalizedString(std::string text)
	: LocalizedString(std::move(text), Localization::GetSelectedLanguageEnum()) {}

LocalizedString::LocalizedString(std::string text, LanguageEnum language)
	: text_(std::move(text)), language_(language) {
	if (IsBlank(text_)) text_.clear();
}

LocalizedString LocalizedString::ToUpper() const {
	return {velmora::ToUpper(text_, GetCultureInfo(language_)), language_};
}

LocalizedString LocalizedString::ToLower() const {
	return {velmora::ToLower(text_, GetCultureInfo(language_)), language_};
}

LocalizedString LocalizedString::ToFirstUpper() const {
	return {velmora::ToFirstUpper(ToLower(), GetCultureInfo(language_)), language_};
}

LocalizedString LocalizedString::ToTitleCase() const {
	return {velmora::ToTitleCase(ToLower(), GetCultureInfo(language_)), language_};
}

LocalizedString LocalizedString::ToProcessingMode(TextProcessingMode processingMode) const {
	switch (processingMode) {
	case TextProcessingMode::AllUpperCase: return ToUpper();
	case TextProcessingMode::AllLowerCase: return ToLower();
	case TextProcessingMode::FirstUpperCase: return ToFirstUpper();
	case TextProcessingMode::TitleCase: return ToTitleCase();
	default: return *this;
	}
}

std::string_view LocalizedString::GetCultureInfo(LanguageEnum language) {
	if (language == LanguageEnum::Unknown) return {};
	const LanguageInfo* info = LanguageInfo::FindLanguageInfo(Localization::GetSupportedLanguages(), language);
	return info ? std::string_view(info->cultureInfo()) : std::string_view();
}

} // namespace velmora

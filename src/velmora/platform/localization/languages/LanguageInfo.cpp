/*
 * Matches language ids to languages with case-insensitive ICU patterns, against the built-in table
 * or a list the caller passes in. Both searches walk the list in order and return a pointer into
 * it, which is valid only while that list stays unchanged. Construction compiles the pattern and
 * checks the culture, so a bad entry throws at once and lookups never meet an invalid pattern.
 * Copies share one compiled pattern.
 */
#include "velmora/platform/localization/languages/LanguageInfo.h"

#include "velmora/base/Exception.h"

#include <algorithm>
#include <unicode/regex.h>
#include <unicode/uloc.h>

namespace velmora {

struct LanguageInfo::Regex {
	explicit Regex(const std::string& text) {
		UErrorCode status = U_ZERO_ERROR;
		pattern.reset(icu::RegexPattern::compile(icu::UnicodeString::fromUTF8(text), UREGEX_CASE_INSENSITIVE, status));
		if (U_FAILURE(status)) throw ArgumentException("'" + text + "' is no regular expression.");
	}

	// The pattern may match anywhere and need not cover the whole id, so the table anchors its
	// patterns with ^: "^pt" accepts "pt-BR". An ICU error counts as no match.
	bool Matches(std::string_view id) const {
		const icu::UnicodeString input = icu::UnicodeString::fromUTF8(id);
		UErrorCode status = U_ZERO_ERROR;
		// The matcher refers to input without copying it, so input must outlive it.
		const std::unique_ptr<icu::RegexMatcher> matcher(pattern->matcher(input, status));
		return U_SUCCESS(status) && matcher->find();
	}

	std::unique_ptr<icu::RegexPattern> pattern;
};

LanguageInfo::LanguageInfo(
	LanguageEnum language, std::string displayName, const std::string& regexPattern, std::string cultureInfoName)
	: LanguageInfo({}, language, std::move(displayName), regexPattern, std::move(cultureInfoName)) {}

LanguageInfo::LanguageInfo(std::string id, LanguageEnum language, std::string displayName,
	const std::string& regexPattern, std::string cultureInfoName)
	: id_(std::move(id)),
	  language_(language),
	  displayName_(std::move(displayName)),
	  regex(std::make_shared<Regex>(regexPattern)),
	  cultureInfo_(std::move(cultureInfoName)) {
	// For a language it does not know, ICU returns an empty string.
	if (std::string_view(uloc_getISO3Language(cultureInfo_.c_str())).empty())
		throw ArgumentException("The culture '" + cultureInfo_ + "' is not known.");
}

const std::vector<LanguageInfo>& LanguageInfo::KnownLanguages() {
	using enum LanguageEnum;
	// In the Chinese entries the region outweighs the script: the lookahead of the simplified
	// pattern refuses "zh-Hans-TW", which then matches .*TW in the traditional one.
	static const std::vector<LanguageInfo> languages{
		{German, "Deutsch", "^de", "de"},
		{English, "English", "^en", "en"},
		{Spanish, "Español", "^es", "es"},
		{French, "Français", "^fr", "fr"},
		{Italian, "Italiano", "^it", "it"},
		{Portuguese, "Português", "^pt", "pt"},
		{Russian, "Pусский", "^ru", "ru"}, // the first letter is a Latin P
		{Turkish, "Türkçe", "^tr", "tr"},
		{Arabic, "العربية", "^ar", "ar"},
		{Japanese, "日本語", "^ja", "ja"},
		{ChineseSimplified, "简体中文", "^zh-Hans(?!(-TW)|(-HK)|(-MO))", "zh-Hans"},
		{ChineseTraditional, "繁體中文", "^zh-(Hant|.*TW|.*HK|.*MO)", "zh-Hant"},
		{Korean, "한국어", "^ko", "ko"},
		{Romanian, "Română", "^ro", "ro"},
		{Ukrainian, "Українська", "^uk", "uk"},
		{Swedish, "Swedish", "^sv", "sv"},
		{Norwegian, "Norwegian", "^(nb|no|nn)", "no"},
	};
	return languages;
}

const LanguageInfo* LanguageInfo::FindLanguageInfo(
	std::span<const LanguageInfo> languageInfos, std::string_view langId) {
	const auto found = std::ranges::find_if(
		languageInfos, [langId](const LanguageInfo& info) { return info.regex->Matches(langId); });
	return found == languageInfos.end() ? nullptr : &*found;
}

const LanguageInfo* LanguageInfo::FindLanguageInfo(std::span<const LanguageInfo> languageInfos, LanguageEnum language) {
	const auto found = std::ranges::find(languageInfos, language, &LanguageInfo::language);
	return found == languageInfos.end() ? nullptr : &*found;
}

std::string LanguageInfo::GetCultureNameFromId(std::string_view langId) {
	// Without a hyphen, find returns npos and substr keeps the whole id, so "de" stays "de".
	return std::string(langId.substr(0, langId.find('-')));
}

LanguageInfo LanguageInfo::GetInstance() const {
	LanguageInfo copy = *this;
	copy.id_.clear();
	return copy;
}

} // namespace velmora

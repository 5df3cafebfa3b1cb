/*
 * Resolves the language in use from the stored preference, or else from the device's locale, and
 * caches the id and its LanguageInfo. Resolution searches the languages in DataHolder, so metadata
 * has to be loaded first; before that, the default is null or an empty id. Such empty results do
 * not count as cached, so a later call tries again.
 */
#include "velmora/platform/localization/languages/SelectedLanguageCache.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/device/Region.h"
#include "velmora/platform/localization/languages/DataHolder.h"
#include "velmora/platform/localization/languages/LocalizationData.h"

namespace velmora::LocalizationInternal {

namespace {

constexpr std::string_view ChineseLanguageLocale = "zh";

// Maps a part of the device's locale to a language id.
constexpr std::pair<std::string_view, std::string_view> ChineseLanguageFallbacks[] = {{"TW", "zh-TW"}, {"HK", "zh-TW"},
	{"MO", "zh-TW"}, {"SG", "zh-CN"}, {"CN", "zh-CN"}, {"Hans", "zh-CN"}, {"Hant", "zh-TW"}};

// Maps the device's language code to a language, if no pattern matches.
constexpr std::pair<std::string_view, LanguageEnum> FallbackLocaleLanguages[] = {{"en", LanguageEnum::English},
	{"zh", LanguageEnum::ChineseSimplified}, {"zh-Hans", LanguageEnum::ChineseSimplified},
	{"zh-Hant", LanguageEnum::ChineseTraditional}};

// The argument's type picks the overload: text is matched against the patterns, a LanguageEnum is
// compared for equality. The result points into metaDataLanguageInfos.
const LanguageInfo* FindSupported(const auto& idOrLanguage) {
	return LanguageInfo::FindLanguageInfo(DataHolder::Current().metaDataLanguageInfos, idOrLanguage);
}

const LanguageInfo* FindChinese(std::string_view locale) {
	if (!locale.starts_with(ChineseLanguageLocale)) return nullptr;
	// "zh-Hans-CN" contains "CN", so "zh-CN" is tried, which finds a language with the pattern
	// "^zh-CN". If the id is not supported, the next fragment is tried. Regions come before
	// scripts, so "zh-Hans-HK" tries "zh-TW" first.
	for (const auto& [fragment, id] : ChineseLanguageFallbacks) {
		if (!locale.contains(fragment)) continue;
		if (const LanguageInfo* info = FindSupported(id)) return info;
	}
	return nullptr;
}

const LanguageInfo* FindByLanguageCode(std::string_view languageCode) {
	for (const auto& [code, language] : FallbackLocaleLanguages) {
		if (!EqualsIgnoreCase(code, languageCode)) continue;
		// Compares languages instead of ids: "zh" does not match the pattern for "zh-Hans", but
		// still finds that entry as ChineseSimplified.
		if (const LanguageInfo* info = FindSupported(language)) return info;
	}
	return nullptr;
}

LanguageEnum LanguageOf(const LanguageInfo* info) { return info ? info->language() : LanguageEnum::Unknown; }

} // namespace

const std::string& SelectedLanguageCache::GetSelectedLanguageId() {
	// A default found here is cached but not written to the preferences.
	if (selectedLanguageCache.empty())
		selectedLanguageCache = Preferences::Current().GetText(KeyLocalizationSelectedLanguage, GetDefaultLanguageId());
	return selectedLanguageCache;
}

void SelectedLanguageCache::SetSelectedLanguageId(std::string id) {
	if (id == selectedLanguageCache) return;
	Preferences::Current().SetText(KeyLocalizationSelectedLanguage, id);
	selectedLanguageCache = std::move(id);
	selectedLanguageInfoCache.reset();
}

const LanguageInfo* SelectedLanguageCache::GetSelectedLanguageInfo() {
	if (!selectedLanguageInfoCache) {
		const LanguageInfo* info = FindSupported(GetSelectedLanguageId());
		if (!info) return nullptr;
		// A copy, so that the returned pointer survives a reload of the metadata list. It is valid
		// until the selection changes.
		selectedLanguageInfoCache = *info;
	}
	return &*selectedLanguageInfoCache;
}

LanguageEnum SelectedLanguageCache::GetSelectedLanguageEnum() { return LanguageOf(GetSelectedLanguageInfo()); }

const LanguageInfo* SelectedLanguageCache::GetDefaultLanguageInfo() {
	if (DataHolder::Current().metaDataLanguageInfos.empty()) return nullptr;
	const std::string languageCode = Region::Locale();
	const std::string locale = languageCode + "-" + Region::Id();
	// The full locale goes first because it says more: "zh-TW" matches the traditional Chinese
	// pattern, while "zh" alone matches neither Chinese one.
	if (const LanguageInfo* info = FindSupported(locale)) return info;
	if (const LanguageInfo* info = FindSupported(languageCode)) return info;
	if (const LanguageInfo* info = FindChinese(locale)) return info;
	if (const LanguageInfo* info = FindByLanguageCode(languageCode)) return info;
	return FindSupported(LocalizationData::Current().englishLangId);
}

std::string SelectedLanguageCache::GetDefaultLanguageId() {
	const LanguageInfo* info = GetDefaultLanguageInfo();
	return info ? info->id() : std::string();
}

LanguageEnum SelectedLanguageCache::GetDefaultLanguageEnum() { return LanguageOf(GetDefaultLanguageInfo()); }

} // namespace velmora::LocalizationInternal

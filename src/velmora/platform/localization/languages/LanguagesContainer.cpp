/*
 * Stores texts per language and answers lookups by walking a short list of language ids until one
 * has the key. SetPreferredLanguage must run before AddLanguage, because the two ids it stores
 * decide which languages are accepted and which loaded ones survive a switch.
 */
#include "velmora/platform/localization/languages/LanguagesContainer.h"

#include "velmora/engine/Log.h"

namespace velmora::LocalizationInternal {

LanguagesContainer::LanguagesContainer(std::string preferredLanguageId, std::string fallbackLanguageId)
	: preferredLanguageId(std::move(preferredLanguageId)), fallbackLanguageId(std::move(fallbackLanguageId)) {}

void LanguagesContainer::SetPreferredLanguage(std::string languageId, std::string fallbackId) {
	Log::Information("[Velmora.Localization.Languages] Set language " + languageId + " with fallback " + fallbackId);
	preferredLanguageId = std::move(languageId);
	fallbackLanguageId = std::move(fallbackId);
	OrderedMap<std::string, LanguageData> kept;
	for (const std::string& id : {preferredLanguageId, fallbackLanguageId, std::string(BaseLanguageId)}) {
		LanguageData* language = languages.Find(id);
		// Ids can repeat: with "en" as both preferred and fallback, the second pass would find the
		// moved-from map and overwrite the kept texts, hence the Contains check.
		if (language && !kept.Contains(id)) kept.Set(id, std::move(*language));
	}
	languages = std::move(kept);
}

void LanguagesContainer::AddLanguage(std::string_view languageId, const LanguageData& languageData) {
	if (languageId != preferredLanguageId && languageId != fallbackLanguageId) return;
	LanguageData& language = languages[languageId];
	for (const auto& [key, text] : languageData) {
		// The version is skipped so that it cannot be looked up as a text.
		if (key != VersionKey) language.Set(key, text);
	}
}

const std::string* LanguagesContainer::TryGetOwnRawValue(std::string_view languageId, std::string_view key) const {
	const LanguageData* language = languages.Find(languageId);
	return language ? language->Find(key) : nullptr;
}

LanguagesContainer::RawValue LanguagesContainer::TryGetRawValue(
	std::string_view requestedLanguageId, std::string_view key) const {
	for (const std::string_view id : {requestedLanguageId, std::string_view(fallbackLanguageId), BaseLanguageId}) {
		// An empty text still counts as found and ends the search. The returned id is a view,
		// possibly of the caller's argument, which must then outlive the result.
		if (const std::string* text = TryGetOwnRawValue(id, key)) return {text, id};
	}
	return {};
}

bool LanguagesContainer::TrySetRawValue(std::string_view languageId, std::string_view key, std::string rawString) {
	LanguageData* language = languages.Find(languageId);
	if (!language || languageId.empty() || key.empty() || rawString.empty()) return false;
	language->Set(key, std::move(rawString));
	return true;
}

} // namespace velmora::LocalizationInternal

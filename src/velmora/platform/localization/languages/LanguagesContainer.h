#pragma once

#include "velmora/platform/localization/languages/LanguageData.h"

namespace velmora::LocalizationInternal {

// The texts of up to three languages: the preferred language, its fallback and English. A text is looked up in this
// order. Language ids and keys are case-sensitive.
class LanguagesContainer {
public:
	static constexpr std::string_view BaseLanguageId = "en";

	// The result of a lookup. Valid until the container is modified.
	struct RawValue {
		const std::string* text = nullptr; // null: not found in any language
		std::string_view languageId;
	};

	LanguagesContainer(std::string preferredLanguageId, std::string fallbackLanguageId);

	const OrderedMap<std::string, LanguageData>& allLanguages() const { return languages; }
	void Clear() { languages = {}; }
	// Removes all languages except these two and English.
	void SetPreferredLanguage(std::string languageId, std::string fallbackId);
	// Adds texts, replacing those with the same key. Ignores languages other than the preferred one and its fallback.
	void AddLanguage(std::string_view languageId, const LanguageData& languageData);

	const LanguageData* TryGetLanguage(std::string_view languageId) const { return languages.Find(languageId); }
	// Searches only this language.
	const std::string* TryGetOwnRawValue(std::string_view languageId, std::string_view key) const;
	// Searches the requested language, then the fallback, then English.
	RawValue TryGetRawValue(std::string_view requestedLanguageId, std::string_view key) const;
	// Returns false when an argument is empty or the language is not loaded.
	bool TrySetRawValue(std::string_view languageId, std::string_view key, std::string rawString);

private:
	OrderedMap<std::string, LanguageData> languages;
	std::string preferredLanguageId;
	std::string fallbackLanguageId;
};

} // namespace velmora::LocalizationInternal

#pragma once

#include "platform/localization/languages/LanguageData.h"

namespace Velmora::LocalizationInternal {

// Keeps the texts of at most three languages in memory: the preferred one, its fallback and English. A lookup tries
// them in this order. Ids and keys are compared exactly.
class LanguagesContainer {
public:
	static constexpr std::string_view BaseLanguageId = "en";

	// What a lookup found; valid until the container changes.
	struct RawValue {
		const std::string* text = nullptr; // null: no language has the key
		std::string_view languageId;
	};

	LanguagesContainer(std::string preferredLanguageId, std::string fallbackLanguageId);

	const OrderedMap<std::string, LanguageData>& allLanguages() const { return languages; }
	void Clear() { languages = {}; }
	// Drops every language but these two and English.
	void SetPreferredLanguage(std::string languageId, std::string fallbackId);
	// Merges key by key over what is there. Only the preferred language and its fallback are accepted.
	void AddLanguage(std::string_view languageId, const LanguageData& languageData);

	const LanguageData* TryGetLanguage(std::string_view languageId) const { return languages.Find(languageId); }
	// From this language alone.
	const std::string* TryGetOwnRawValue(std::string_view languageId, std::string_view key) const;
	// From the requested language, else the fallback, else English.
	RawValue TryGetRawValue(std::string_view requestedLanguageId, std::string_view key) const;
	// False when an argument is empty or the language is not loaded.
	bool TrySetRawValue(std::string_view languageId, std::string_view key, std::string rawString);

private:
	OrderedMap<std::string, LanguageData> languages;
	std::string preferredLanguageId;
	std::string fallbackLanguageId;
};

} // namespace Velmora::LocalizationInternal

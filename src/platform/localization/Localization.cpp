/*
 * Looks a key up in the selected language's texts, then in the English ones, and falls back to the
 * key itself. Both tables are shared by the whole process and filled from shipped JSON files;
 * English is read by LoadLanguageStringsAsync alone, so that call must come before the fallback
 * can work.
 */
#include "platform/localization/Localization.h"

#include "base/collections/OrderedMap.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ShippedData.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

namespace Velmora {

namespace {

constexpr const char* English = "en";
constexpr const char* SelectedLanguageKey = "Localization.SelectedLanguage";

using Texts = OrderedMap<std::string, std::string>;

// The texts belong to the files that ship with the app, so they stay when the game starts anew.
struct Languages {
	// Empty until the first use reads it from the preferences.
	std::string selected;
	Texts preferred;
	Texts english;
};

Languages& TheLanguages() {
	static Languages languages;
	return languages;
}

Texts Read(const std::string& languageId) {
	// A language without a shipped file gets an empty table, so its lookups go on to English.
	if (!Catalogue::Has(languageId, ".json")) return {};
	return ReadShipped<Texts>(languageId);
}

} // namespace

Task<> Localization::LoadLanguageStringsAsync() {
	TheLanguages().english = Read(English);
	TheLanguages().preferred = Read(GetSelectedLanguageId());
	co_return;
}

// A device language of "pt" gives "pt-BR"; "de" gives "en".
std::string Localization::GetDefaultLanguageId() { return Device::Current().language == "pt" ? "pt-BR" : English; }

const std::string& Localization::GetSelectedLanguageId() {
	std::string& selected = TheLanguages().selected;
	if (selected.empty()) selected = Preferences::Current().GetText(SelectedLanguageKey, GetDefaultLanguageId());
	return selected;
}

Task<> Localization::SetPreferredLanguageAsync(std::string languageId) {
	// Choosing the current language again neither writes the preference nor reads the file.
	if (languageId == GetSelectedLanguageId()) co_return;
	Preferences::Current().SetText(SelectedLanguageKey, languageId);
	TheLanguages().selected = languageId;
	TheLanguages().preferred = Read(languageId);
}

std::string Localization::Localize(std::string_view key) {
	const std::string* text = Find(key);
	return text ? *text : std::string(key);
}

// The result points into a table and holds only until that table is loaded again; Localize copies
// the text.
const std::string* Localization::Find(std::string_view key) {
	const Languages& languages = TheLanguages();
	const std::string* text = languages.preferred.Find(key);
	return text ? text : languages.english.Find(key);
}

} // namespace Velmora

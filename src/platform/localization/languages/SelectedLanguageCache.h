#pragma once

#include "engine/injection/ProcessWide.h"
#include "platform/localization/languages/LanguageInfo.h"

#include <optional>

namespace Velmora::LocalizationInternal {

// Remembers the selected language in the preferences, and negotiates the default language: the supported one that
// suits the device's locale best. It mirrors a preference, so it survives a restart of the game. Main thread only.
class SelectedLanguageCache : public ProcessWide<SelectedLanguageCache> {
public:
	static constexpr const char* KeyLocalizationSelectedLanguage = "Localization.SelectedLanguage";

	static std::shared_ptr<SelectedLanguageCache> MakeDefault() { return std::make_shared<SelectedLanguageCache>(); }

	// The stored choice, else the default language. Empty while there is neither a choice nor metadata.
	const std::string& GetSelectedLanguageId();
	void SetSelectedLanguageId(std::string id);
	// Null when no supported language matches the id.
	const LanguageInfo* GetSelectedLanguageInfo();
	LanguageEnum GetSelectedLanguageEnum();

	static const LanguageInfo* GetDefaultLanguageInfo();
	static std::string GetDefaultLanguageId();
	static LanguageEnum GetDefaultLanguageEnum();

private:
	std::string selectedLanguageCache;
	std::optional<LanguageInfo> selectedLanguageInfoCache;
};

} // namespace Velmora::LocalizationInternal

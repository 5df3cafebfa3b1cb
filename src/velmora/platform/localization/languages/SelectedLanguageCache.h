#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/platform/localization/languages/LanguageInfo.h"

#include <optional>

namespace velmora::LocalizationInternal {

// Stores the selected language in the preferences, and determines the default language: the supported one that best
// matches the device's locale. Like the preferences, it is kept when the game restarts. Main thread only.
class SelectedLanguageCache : public ProcessWide<SelectedLanguageCache> {
public:
	static constexpr const char* KeyLocalizationSelectedLanguage = "Localization.SelectedLanguage";

	static std::shared_ptr<SelectedLanguageCache> MakeDefault() { return std::make_shared<SelectedLanguageCache>(); }

	// The stored selection, otherwise the default language. Empty if there is no selection and no metadata is loaded.
	const std::string& GetSelectedLanguageId();
	void SetSelectedLanguageId(std::string id);
	// Null when the selected language is not supported.
	const LanguageInfo* GetSelectedLanguageInfo();
	LanguageEnum GetSelectedLanguageEnum();

	static const LanguageInfo* GetDefaultLanguageInfo();
	static std::string GetDefaultLanguageId();
	static LanguageEnum GetDefaultLanguageEnum();

private:
	std::string selectedLanguageCache;
	std::optional<LanguageInfo> selectedLanguageInfoCache;
};

} // namespace velmora::LocalizationInternal

#pragma once

#include "engine/tasks/Task.h"

#include <string>
#include <string_view>

namespace Velmora {

// The language of the app, and its texts. The player's choice outlives the process.
class Localization {
public:
	static Task<> LoadLanguageStringsAsync();
	// The supported language that suits the device best.
	static std::string GetDefaultLanguageId();
	static const std::string& GetSelectedLanguageId();
	static Task<> SetPreferredLanguageAsync(std::string languageId);

	// The text of a key in the selected language, else in English, else the key itself.
	static std::string Localize(std::string_view key);
	// The same, but null for a key without a text.
	static const std::string* Find(std::string_view key);
};

} // namespace Velmora

#pragma once

#include "platform/localization/languages/LanguageEnum.h"

#include <memory>
#include <span>

namespace Velmora {

// Describes one language: its name for the player, the regular expression that recognises its ids ("pt", "pt-BR") and
// the culture whose casing rules it follows. Only the languages of the loaded metadata have an id.
class LanguageInfo {
public:
	// Throws ArgumentException for an unknown culture or a malformed pattern.
	LanguageInfo(
		LanguageEnum language, std::string displayName, const std::string& regexPattern, std::string cultureInfoName);
	LanguageInfo(std::string id, LanguageEnum language, std::string displayName, const std::string& regexPattern,
		std::string cultureInfoName);

	static const std::vector<LanguageInfo>& KnownLanguages();
	// The first that fits, or null.
	static const LanguageInfo* FindLanguageInfo(std::span<const LanguageInfo> languageInfos, std::string_view langId);
	static const LanguageInfo* FindLanguageInfo(std::span<const LanguageInfo> languageInfos, LanguageEnum language);
	static bool IsLanguageRightToLeft(LanguageEnum language) { return language == LanguageEnum::Arabic; }
	// "pt" of "pt-BR".
	static std::string GetCultureNameFromId(std::string_view langId);

	LanguageEnum language() const { return language_; }
	const std::string& displayName() const { return displayName_; }
	const std::string& cultureInfo() const { return cultureInfo_; }
	const std::string& id() const { return id_; }
	void SetLanguageId(std::string id) { id_ = std::move(id); }
	bool isRightToLeft() const { return IsLanguageRightToLeft(language_); }

	// A copy without the id.
	LanguageInfo GetInstance() const;

private:
	struct Regex;

	std::string id_;
	LanguageEnum language_;
	std::string displayName_;
	std::shared_ptr<const Regex> regex;
	std::string cultureInfo_;
};

} // namespace Velmora

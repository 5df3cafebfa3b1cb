#pragma once

#include "velmora/platform/localization/languages/LanguageEnum.h"

#include <memory>
#include <span>

namespace velmora {

// A language: its display name, the regular expression that matches its ids (such as "pt" and "pt-BR"), and the culture
// that determines its rules for upper and lower case. The id is only set for languages from loaded metadata.
class LanguageInfo {
public:
	// Throw ArgumentException for an unknown culture or an invalid regular expression.
	LanguageInfo(
		LanguageEnum language, std::string displayName, const std::string& regexPattern, std::string cultureInfoName);
	LanguageInfo(std::string id, LanguageEnum language, std::string displayName, const std::string& regexPattern,
		std::string cultureInfoName);

	static const std::vector<LanguageInfo>& KnownLanguages();
	// Return the first match, or null.
	static const LanguageInfo* FindLanguageInfo(std::span<const LanguageInfo> languageInfos, std::string_view langId);
	static const LanguageInfo* FindLanguageInfo(std::span<const LanguageInfo> languageInfos, LanguageEnum language);
	static bool IsLanguageRightToLeft(LanguageEnum language) { return language == LanguageEnum::Arabic; }
	// Returns "pt" for "pt-BR".
	static std::string GetCultureNameFromId(std::string_view langId);

	LanguageEnum language() const { return language_; }
	const std::string& displayName() const { return displayName_; }
	const std::string& cultureInfo() const { return cultureInfo_; }
	const std::string& id() const { return id_; }
	void SetLanguageId(std::string id) { id_ = std::move(id); }
	bool isRightToLeft() const { return IsLanguageRightToLeft(language_); }

	// Returns a copy without id.
	LanguageInfo GetInstance() const;

private:
	struct Regex;

	std::string id_;
	LanguageEnum language_;
	std::string displayName_;
	std::shared_ptr<const Regex> regex;
	std::string cultureInfo_;
};

} // namespace velmora

#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/localization/languages/LanguageData.h"

namespace velmora::LocalizationInternal {

// The languages that are shipped with the app, and the version of their texts.
struct MetaData {
	std::vector<std::string> buildTimeLanguages;
	std::string vqzI18nVersion; // such as "1.2.0"
	bool usingKeepFile = false; // used by translation tools only

	void List(Members& m) {
		m("build_time_languages", buildTimeLanguages)(VersionKey, vqzI18nVersion)("using_keep_file", usingKeepFile);
	}
};

} // namespace velmora::LocalizationInternal

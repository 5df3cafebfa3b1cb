#pragma once

#include "base/records/Members.h"
#include "platform/localization/languages/LanguageData.h"

namespace Velmora::LocalizationInternal {

// Which languages ship with the app, and the version of their texts.
struct MetaData {
	std::vector<std::string> buildTimeLanguages;
	std::string vqzI18nVersion; // dotted, like "1.2.0"
	bool usingKeepFile = false; // for the translators' tools

	void List(Members& m) {
		m("build_time_languages", buildTimeLanguages)(VersionKey, vqzI18nVersion)("using_keep_file", usingKeepFile);
	}
};

} // namespace Velmora::LocalizationInternal

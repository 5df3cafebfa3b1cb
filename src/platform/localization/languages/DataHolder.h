#pragma once

#include "engine/injection/ProcessWide.h"
#include "platform/localization/languages/LanguageInfo.h"
#include "platform/localization/languages/LanguagesContainer.h"

namespace Velmora::LocalizationInternal {

// Everything that has been loaded: the texts, the languages that ship with the app and the version of their texts.
// It mirrors shipped files, so it survives a restart of the game. Main thread only.
class DataHolder : public ProcessWide<DataHolder> {
public:
	static std::shared_ptr<DataHolder> MakeDefault() { return std::make_shared<DataHolder>(); }

	bool HasMetaData() const;

	// No real id is a blank, so nothing is accepted until a language has been selected.
	LanguagesContainer languagesContainer{" ", " "};
	std::vector<LanguageInfo> metaDataLanguageInfos;
	std::string metaDataVersion;
};

} // namespace Velmora::LocalizationInternal

#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/platform/localization/languages/LanguageInfo.h"
#include "velmora/platform/localization/languages/LanguagesContainer.h"

namespace velmora::LocalizationInternal {

// All loaded localization data: texts, shipped languages and the version of the texts. It mirrors shipped files, so it
// is kept when the game restarts. Main thread only.
class DataHolder : public ProcessWide<DataHolder> {
public:
	static std::shared_ptr<DataHolder> MakeDefault() { return std::make_shared<DataHolder>(); }

	bool HasMetaData() const;

	// A space is no valid language id, so no texts are accepted until a language is selected.
	LanguagesContainer languagesContainer{" ", " "};
	std::vector<LanguageInfo> metaDataLanguageInfos;
	std::string metaDataVersion;
};

} // namespace velmora::LocalizationInternal

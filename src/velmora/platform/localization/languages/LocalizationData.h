#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/platform/components/ModuleData.h"

namespace velmora::LocalizationInternal {

// The project's localization settings from the shipped file "LocalizationData". Without that file, the defaults below
// apply.
class LocalizationData : public ModuleData, public ProcessWide<LocalizationData> {
public:
	static constexpr const char* TypeName = "LocalizationData";

	static std::shared_ptr<LocalizationData> MakeDefault() {
		return std::make_shared<LocalizationData>(Load<LocalizationData>().value_or(LocalizationData()));
	}

	void List(Members& m) override {
		ModuleData::List(m);
		m("englishLangId", englishLangId)("languageSpecificSupportEnabled", languageSpecificSupportEnabled);
	}

	std::string englishLangId = "en"; // used when the device's language is not supported
	bool languageSpecificSupportEnabled = true; // enables right-to-left processing
};

} // namespace velmora::LocalizationInternal

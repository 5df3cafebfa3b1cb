#pragma once

#include "velmora/platform/localization/loading/MetaData.h"
#include "velmora/platform/localization/remote/LocalizationInfo.h"

#include <optional>

namespace velmora::LocalizationInternal {

// Parses and validates the localization JSON files. Malformed JSON is logged and thrown as JsonException. If required
// members are missing, an error is logged and the result is empty.
class JsonApi {
public:
	static std::optional<LanguageData> DeserializeLanguage(std::string_view jsonText);
	static std::optional<MetaData> DeserializeMetaData(std::string_view jsonText);
	// Does not validate.
	static std::optional<LocalizationInfo> DeserializeLocalizationInfo(std::string_view jsonText);
	static std::string SerializeLocalizationInfo(const LocalizationInfo& info);
};

} // namespace velmora::LocalizationInternal

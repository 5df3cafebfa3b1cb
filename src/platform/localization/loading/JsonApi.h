#pragma once

#include "platform/localization/loading/MetaData.h"
#include "platform/localization/remote/LocalizationInfo.h"

#include <optional>

namespace Velmora::LocalizationInternal {

// Deserializes and validates the JSON files of localization. Malformed JSON is logged and thrown as a JsonException; a
// file that lacks something required is logged and gives nothing.
class JsonApi {
public:
	static std::optional<LanguageData> DeserializeLanguage(std::string_view jsonText);
	static std::optional<MetaData> DeserializeMetaData(std::string_view jsonText);
	// Without validation.
	static std::optional<LocalizationInfo> DeserializeLocalizationInfo(std::string_view jsonText);
	static std::string SerializeLocalizationInfo(const LocalizationInfo& info);
};

} // namespace Velmora::LocalizationInternal

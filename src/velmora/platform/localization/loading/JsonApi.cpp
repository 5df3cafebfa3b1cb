#include "velmora/platform/localization/loading/JsonApi.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/localization/loading/PostedLog.h"

namespace velmora::LocalizationInternal {

namespace {

constexpr PostedLog Logger{"Velmora.Localization.Internal.JsonApi"};

template<class T>
std::optional<T> Deserialize(std::string_view jsonText) {
	try {
		return FromJson<std::optional<T>>(jsonText);
	} catch (const JsonException& error) {
		Logger.Error(error.message());
		throw;
	}
}

std::nullopt_t Refuse(std::string_view reason) {
	Logger.Error(reason);
	return std::nullopt;
}

} // namespace

std::optional<LanguageData> JsonApi::DeserializeLanguage(std::string_view jsonText) {
	auto language = Deserialize<LanguageData>(jsonText);
	if (!language) return Refuse("Failed to parse JSON into Language");
	if (language->ValueOr(VersionKey, {}).empty())
		return Refuse("Language JSON is incomplete (missing vqz_i18n_version)");
	return language;
}

std::optional<MetaData> JsonApi::DeserializeMetaData(std::string_view jsonText) {
	auto metaData = Deserialize<MetaData>(jsonText);
	if (!metaData) return Refuse("Failed to parse JSON into MetaData");
	if (metaData->buildTimeLanguages.empty())
		return Refuse("MetaData JSON is incomplete (missing build_time_languages)");
	if (metaData->vqzI18nVersion.empty()) return Refuse("MetaData JSON is incomplete (missing vqz_i18n_version)");
	return metaData;
}

std::optional<LocalizationInfo> JsonApi::DeserializeLocalizationInfo(std::string_view jsonText) {
	return Deserialize<LocalizationInfo>(jsonText);
}

std::string JsonApi::SerializeLocalizationInfo(const LocalizationInfo& info) {
	return ToJson(info, JsonStyle::Indented);
}

} // namespace velmora::LocalizationInternal

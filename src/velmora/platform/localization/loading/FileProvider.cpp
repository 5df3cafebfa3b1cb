#include "velmora/platform/localization/loading/FileProvider.h"

#include "velmora/base/Version.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/localization/loading/FileUtils.h"
#include "velmora/platform/localization/loading/JsonApi.h"
#include "velmora/platform/localization/loading/PostedLog.h"

namespace velmora::LocalizationInternal {

namespace {

constexpr PostedLog Logger{"Velmora.Localization.Internal.FileProvider"};
constexpr const char* BuiltMetaDataFailure = "Failed to read built MetaData at {0}: {1}";

std::string BuiltFolder() { return Files::Join(Folders::Current().shipped, "Localization"); }

template<class T>
std::optional<T> ReadResource(const std::string& name) {
	const std::string address = "Localization/" + name;
	if (!Catalogue::Has(address, ".json")) return std::nullopt;
	return ReadShipped<T>(address);
}

// `failure` is a format string for the path and the reason.
template<class Parse>
auto Interpret(const std::string& path, const FileUtils::Contents& contents, const char* failure, Parse parse)
	-> decltype(parse(path)) {
	if (contents.error) {
		Logger.Error(Format(failure, path, *contents.error));
		return std::nullopt;
	}
	if (!contents.text) return std::nullopt;
	try {
		return parse(*contents.text);
	} catch (const std::exception&) {
		Logger.Error(Format(failure, path, TextOf(std::current_exception())));
		return std::nullopt;
	}
}

template<class Parse>
Task<std::invoke_result_t<Parse, std::string_view>> Read(std::string path, const char* failure, Parse parse) {
	co_return Interpret(path, co_await FileUtils::ReadWithTask(path), failure, parse);
}

std::optional<LanguageData> ParseIfNewer(std::string_view jsonText, const std::string& builtVersion) {
	std::optional<LanguageData> language = JsonApi::DeserializeLanguage(jsonText);
	if (!language) return std::nullopt;
	const auto built = Parse<Version>(builtVersion);
	const auto downloaded = Parse<Version>(language->At(VersionKey));
	if (downloaded > built) return language;
	Logger.Information(Format(
		"Downloaded language was not newer than built version (dowloaded = {0}, built = {1})", downloaded, built));
	return std::nullopt;
}

} // namespace

std::string FileProvider::BuiltLanguagePath(const std::string& langId) {
	return Files::JoinPlain(BuiltFolder(), langId + ".json");
}

std::string FileProvider::BuiltMetaDataPath() { return Files::Join(BuiltFolder(), "localization_metadata.json"); }

std::string FileProvider::DownloadedLanguagesPath() {
	return Files::Join(Folders::Current().persistent, "RemoteLocalization");
}

std::string FileProvider::DownloadedLanguagePath(const std::string& langId) {
	return Files::JoinPlain(DownloadedLanguagesPath(), langId + ".json");
}

std::string FileProvider::DownloadedLanguageMetaDataPath(const std::string& langId) {
	return Files::JoinPlain(DownloadedLanguagesPath(), langId + "_meta.json");
}

std::optional<MetaData> FileProvider::ReadResourceMetaDataAsset() { return ReadResource<MetaData>("metadata"); }

std::optional<LanguageData> FileProvider::ReadResourceLanguageAsset(const std::string& langId) {
	return ReadResource<LanguageData>(langId);
}

Task<std::optional<LanguageData>> FileProvider::ReadBuiltLanguageAsync(std::string langId) {
	return Read(BuiltLanguagePath(langId), "Failed to read built language at {0}: {1}", &JsonApi::DeserializeLanguage);
}

Task<std::optional<MetaData>> FileProvider::ReadBuiltMetaDataAsync() {
	return Read(BuiltMetaDataPath(), BuiltMetaDataFailure, &JsonApi::DeserializeMetaData);
}

std::optional<MetaData> FileProvider::ReadBuiltMetaDataSynchronously() {
	const std::string path = BuiltMetaDataPath();
	return Interpret(path, FileUtils::ReadWithLoop(path), BuiltMetaDataFailure, &JsonApi::DeserializeMetaData);
}

Task<std::optional<LanguageData>> FileProvider::ReadDownloadedLanguageAsync(
	std::string langId, std::string builtVersion) {
	return Read(DownloadedLanguagePath(langId), "Failed to read downloaded language at {0}: {1}",
		[builtVersion](std::string_view jsonText) { return ParseIfNewer(jsonText, builtVersion); });
}

Task<std::optional<LocalizationInfo>> FileProvider::ReadDownloadedLanguageMetaDataAsync(std::string langId) {
	return Read(DownloadedLanguageMetaDataPath(langId), "Failed to read downloaded language MetaData at {0}: {1}",
		&JsonApi::DeserializeLocalizationInfo);
}

} // namespace velmora::LocalizationInternal

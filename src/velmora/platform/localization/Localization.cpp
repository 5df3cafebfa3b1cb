#include "velmora/platform/localization/Localization.h"

#include "velmora/platform/localization/formatting/DefaultTokenFormatter.h"
#include "velmora/platform/localization/languages/DataHolder.h"
#include "velmora/platform/localization/languages/SelectedLanguageCache.h"
#include "velmora/platform/localization/loading/DataLoader.h"

namespace velmora {

using namespace LocalizationInternal;

namespace {

// Static, since it is set once for the whole process.
std::shared_ptr<const ITokenFormatter>& TheTokenFormatter() {
	static std::shared_ptr<const ITokenFormatter> formatter = std::make_shared<DefaultTokenFormatter>();
	return formatter;
}

} // namespace

const std::string& Localization::GetSelectedLanguageId() {
	return SelectedLanguageCache::Current().GetSelectedLanguageId();
}

const LanguageInfo* Localization::GetSelectedLanguageInfo() {
	return SelectedLanguageCache::Current().GetSelectedLanguageInfo();
}

LanguageEnum Localization::GetSelectedLanguageEnum() {
	return SelectedLanguageCache::Current().GetSelectedLanguageEnum();
}

std::string Localization::GetDefaultLanguageId() { return SelectedLanguageCache::GetDefaultLanguageId(); }

const LanguageInfo* Localization::GetDefaultLanguageInfo() { return SelectedLanguageCache::GetDefaultLanguageInfo(); }

const std::vector<LanguageInfo>& Localization::GetSupportedLanguages() {
	return DataHolder::Current().metaDataLanguageInfos;
}

bool Localization::HasStrings() { return !DataHolder::Current().languagesContainer.allLanguages().empty(); }

const ITokenFormatter& Localization::tokenFormatter() { return *TheTokenFormatter(); }

void Localization::SetTokenFormatter(std::shared_ptr<const ITokenFormatter> formatter) {
	TheTokenFormatter() = std::move(formatter);
}

IEventBinder<>& Localization::stringsLoaded() { return DataLoader::stringsLoaded(); }

IEventBinder<>& Localization::languageChanged() { return DataLoader::languageChanged(); }

Task<> Localization::LoadMetaDataAsync(Callback onComplete) {
	return DataLoader::LoadMetaDataAsync(MainThreadCallback<>(std::move(onComplete)));
}

Task<> Localization::LoadLanguageStringsAsync() { return DataLoader::LoadLanguageStringsAsync(); }

Task<> Localization::SetPreferredLanguageAsync(std::optional<std::string> languageId, Callback onComplete) {
	// If no language was ever selected, the metadata is needed to determine the default one.
	co_await DataLoader::LoadMetaDataAsync();
	co_await DataLoader::SetPreferredLanguageAsync(
		languageId.value_or(GetSelectedLanguageId()), MainThreadCallback<>(std::move(onComplete)));
}

Task<> Localization::DownloadFromRemoteAssetsAsync(
	std::shared_ptr<RemoteAssetsClient> client, DownloadCallback onComplete, std::int32_t requestTimeout) {
	return DataLoader::DownloadFromRemoteAssetsAsync(
		std::move(client), MainThreadDownloadCallback(std::move(onComplete)), requestTimeout);
}

} // namespace velmora

/*
 * Fills DataHolder in stages: metadata first, then the shipped texts of the default and the
 * selected language, then downloaded texts laid over them. Loading texts, switching and
 * downloading each await LoadMetaDataAsync, which reads the file only while HasMetaData is false.
 * A switch updates the stored selection, then the container, and only then loads texts, since the
 * container ignores languages it was not told about. stringsLoaded reports new texts,
 * languageChanged a switch.
 */
#include "velmora/platform/localization/loading/DataLoader.h"

#include "velmora/base/Version.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/platform/localization/languages/DataHolder.h"
#include "velmora/platform/localization/languages/LocalizationData.h"
#include "velmora/platform/localization/languages/SelectedLanguageCache.h"
#include "velmora/platform/localization/loading/FileProvider.h"
#include "velmora/platform/localization/loading/PostedLog.h"
#include "velmora/platform/localization/remote/RemoteAssetsClient.h"

namespace velmora::LocalizationInternal {

namespace {

constexpr PostedLog Logger{"Velmora.Localization.Internal.DataLoader"};

LanguagesContainer& Container() { return DataHolder::Current().languagesContainer; }

// Returns a copy, so that a coroutine can hold the id across a suspension while the selection
// changes.
std::string SelectedLanguageId() { return SelectedLanguageCache::Current().GetSelectedLanguageId(); }

LanguageInfo DescribeLanguage(const std::string& id) {
	const LanguageInfo* known = LanguageInfo::FindLanguageInfo(LanguageInfo::KnownLanguages(), id);
	// "nl-BE" matches no known pattern and becomes Unknown, with its id as display name, the
	// pattern "^nl-BE" and the culture "nl". The constructor throws if ICU does not know that
	// culture.
	if (!known) return {id, LanguageEnum::Unknown, id, "^" + id, LanguageInfo::GetCultureNameFromId(id)};
	LanguageInfo info = known->GetInstance();
	info.SetLanguageId(id);
	return info;
}

// Ignores downloaded files, since they are only used in the session that downloaded them.
void LoadBuiltLanguage(const std::string& id) {
	// A missing file adds nothing, and lookups then rely on the other languages.
	if (const auto language = FileProvider::ReadResourceLanguageAsset(id)) Container().AddLanguage(id, *language);
}

bool IsNewer(const std::string& remoteText, const std::string& builtText) {
	try {
		// Parsed because text order misleads: "1.10" sorts before "1.9". If either text cannot be
		// parsed, the remote version counts as not newer.
		const auto built = Parse<Version>(builtText);
		const auto remote = Parse<Version>(remoteText);
		if (remote == built) {
			Logger.Information(
				Format("Remote version is the same as local one, ignoring download (version: {0})", built));
		} else if (remote < built) {
			Logger.Information(
				Format("Remote version is the SMALLER than local one, ignoring download (local: {0}, remote: {1})",
					built, remote));
		}
		return remote > built;
	} catch (const Exception& error) {
		Logger.Error(Format("Failed to create version objects from strings {0} and {1}, ignoring remote download: {2}",
			builtText, remoteText, error.message()));
		return false;
	}
}

// Whether the remote texts are newer than the shipped ones.
bool IsWorthDownloading(const LocalizationInfo& info) {
	const std::string* remoteVersion = info.metadata.Find(VersionKey);
	if (!remoteVersion) {
		Logger.Error("File metadata does not contain the vqz_i18n_version key, it means it was updated without the "
					 "i18n command line tool, ignoring download");
		return false;
	}
	const std::string& builtVersion = DataHolder::Current().metaDataVersion;
	if (!builtVersion.empty()) return IsNewer(*remoteVersion, builtVersion);
	Logger.Warning("Local language version was not found, this implies that the language is not available locally or "
				   "it is incomplete (.localization.keep), will download it from the server.");
	return true;
}

Task<> ApplyDownload(std::string id) {
	const auto language = co_await FileProvider::ReadDownloadedLanguageAsync(id, DataHolder::Current().metaDataVersion);
	if (!language) co_return;
	// Replaces texts with the same key and keeps shipped ones that the download lacks. If the
	// language was switched during the read, the container drops the texts unless id is still the
	// preferred language or the fallback.
	Container().AddLanguage(id, *language);
	DataLoader::stringsLoaded().Trigger();
}

} // namespace

// Static, like the loaded strings. Handlers must unbind themselves.
BindableEvent<>& DataLoader::stringsLoaded() {
	static BindableEvent<> event;
	return event;
}

BindableEvent<>& DataLoader::languageChanged() {
	static BindableEvent<> event;
	return event;
}

Task<> DataLoader::LoadMetaDataAsync(MainThreadCallback<> onComplete) {
	if (!DataHolder::Current().HasMetaData()) {
		const std::optional<MetaData> metaData = FileProvider::ReadResourceMetaDataAsset();
		if (!metaData) throw FileNotFoundException("The app ships no \"Localization/metadata\".");
		ReadLocalizationMetadata(metaData);
	}
	onComplete.Call();
	co_return;
}

// Unlike in the async variant, a missing file does not throw and leaves the data unchanged.
void DataLoader::LoadMetaData() {
	if (!DataHolder::Current().HasMetaData()) ReadLocalizationMetadata(FileProvider::ReadBuiltMetaDataSynchronously());
}

void DataLoader::ReadLocalizationMetadata(const std::optional<MetaData>& metaData) {
	if (!metaData) return;
	DataHolder& data = DataHolder::Current();
	data.metaDataVersion = metaData->vqzI18nVersion;
	// Cleared so that a repeated read does not append duplicates. If the metadata names no
	// languages, the earlier ones stay.
	if (!metaData->buildTimeLanguages.empty()) data.metaDataLanguageInfos.clear();
	for (const std::string& id : metaData->buildTimeLanguages)
		data.metaDataLanguageInfos.push_back(DescribeLanguage(id));
}

Task<> DataLoader::LoadLanguageStringsAsync(MainThreadCallback<> onComplete) {
	Logger.Information(Format("Loading language strings for {0}, with fallback {1}", SelectedLanguageId(),
		LocalizationData::Current().englishLangId));
	co_await LoadMetaDataAsync();
	// Needs the metadata, without which the default id would be empty.
	const std::string defaultId = SelectedLanguageCache::GetDefaultLanguageId();
	const std::string selectedId = SelectedLanguageId();
	// The default language can still be loaded from before a switch and is then not read again.
	// Neither call adds texts until Container().SetPreferredLanguage has named these ids.
	if (!Container().TryGetLanguage(defaultId)) LoadBuiltLanguage(defaultId);
	if (selectedId != defaultId) LoadBuiltLanguage(selectedId);
	onComplete.Call();
	stringsLoaded().Trigger();
}

Task<> DataLoader::SetPreferredLanguageAsync(std::string languageId, MainThreadCallback<> onComplete) {
	if (languageId.empty()) throw ArgumentException("languageId");
	co_await LoadMetaDataAsync();
	// At startup the stored selection can equal languageId while its texts are not loaded yet, so
	// the container is checked too.
	if (languageId != SelectedLanguageId() || !Container().TryGetLanguage(languageId)) {
		Logger.Information("Selecting language " + languageId);
		SelectedLanguageCache::Current().SetSelectedLanguageId(languageId);
		// Must precede the load, whose texts the container would otherwise ignore. With the
		// default "en" already loaded, a switch to "de" keeps the English texts, and the load
		// reads only "de".
		Container().SetPreferredLanguage(languageId, SelectedLanguageCache::GetDefaultLanguageId());
		co_await LoadLanguageStringsAsync();
		// The load has already triggered stringsLoaded, so handlers of this event run after the
		// texts were read.
		MainThread::Post([] { languageChanged().Trigger(); });
	}
	onComplete.Call();
}

Task<> DataLoader::DownloadFromRemoteAssetsAsync(
	std::shared_ptr<RemoteAssetsClient> client, MainThreadDownloadCallback onComplete, std::int32_t requestTimeout) {
	Logger.Information("Requesting download for " + SelectedLanguageId());
	co_await LoadMetaDataAsync();
	const auto [status, download] = co_await client->DownloadLocalizationFile(
		SelectedLanguageId(), &IsWorthDownloading, requestTimeout);
	Logger.Information(Format("Download finished: {0}", status));
	if (status == LocalizationStatus::SameLanguageDownloaded) {
		if (download->language != SelectedLanguageId()) {
			Logger.Warning("The language was changed before it was finished being downloaded!");
			co_return;
		}
		co_await ApplyDownload(download->language);
	}
	// Also reached for other statuses, and when the downloaded file could not be read: the status
	// describes the download, not whether its texts were applied.
	onComplete.Call(status, download);
}

} // namespace velmora::LocalizationInternal

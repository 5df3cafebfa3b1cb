#include "velmora/platform/localization/remote/RemoteAssetsClient.h"

#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/Http.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/RequestUri.h"
#include "velmora/platform/localization/loading/FileProvider.h"
#include "velmora/platform/localization/loading/JsonApi.h"
#include "velmora/platform/localization/loading/PostedLog.h"

#include <algorithm>

namespace velmora {

using namespace LocalizationInternal;

namespace {

constexpr PostedLog Logger{"Velmora.Localization.RemoteAssetsClient"};
constexpr std::int64_t NotFound = 404;

struct AssetServiceSettings {
	std::string productionUrl;
	std::string stagingUrl;

	static AssetServiceSettings Read() {
		return PlatformSettings::Current().Section<AssetServiceSettings>("Localization");
	}
	void List(Members& m) { m("ProductionUrl", productionUrl)("StagingUrl", stagingUrl); }
};

// Empty when the request succeeded.
std::optional<LocalizationStatus> ErrorStatusOf(const HttpResponse& response) {
	if (response.outcome == HttpOutcome::ConnectionError) return LocalizationStatus::NetworkError;
	if (response.outcome != HttpOutcome::ProtocolError) return std::nullopt;
	return response.status == NotFound ? LocalizationStatus::NotFound : LocalizationStatus::ServerError;
}

// Checked, since the id becomes part of a file name.
bool IsLanguageId(std::string_view id) {
	const auto isAllowed = [](unsigned char each) { return std::isalnum(each) || each == '-' || each == '_'; };
	return !id.empty() && std::ranges::all_of(id, isAllowed);
}

// Unencrypted HTTP is allowed only for a local server during development.
bool IsSecure(const std::string& url) {
	if (url.starts_with("https://")) return true;
	return url.starts_with("http://") && RequestUri(url).host() == "127.0.0.1";
}

std::optional<LocalizationInfo> ReadInfo(const std::string& body) {
	try {
		std::optional<LocalizationInfo> info = JsonApi::DeserializeLocalizationInfo(body);
		if (!info)
			Logger.Error("Failed to deserialize Localization Info json from server");
		else if (!IsLanguageId(info->language) || !IsSecure(info->url))
			throw FormatException("the language must be a plain id and the url must use https");
		return info;
	} catch (const std::exception&) {
		Logger.Error("Failed to deserialize Localization Info: " + TextOf(std::current_exception()));
		return std::nullopt;
	}
}

bool IsLatest(const std::optional<LocalizationInfo>& stored, const LocalizationInfo& remote) {
	if (!stored || stored->version < remote.version) return false;
	Logger.Information(stored->version == remote.version
			? "Local version is the same as the remote, skipping download"
			: "Local version is larger than the remote, skipping download");
	return true;
}

std::nullopt_t FailDownload(const std::string& reason) {
	Logger.Information("Failed to download from S3: " + reason);
	return std::nullopt;
}

} // namespace

std::string RemoteAssetsClient::ProductionUrl() { return AssetServiceSettings::Read().productionUrl; }

std::string RemoteAssetsClient::StagingUrl() { return AssetServiceSettings::Read().stagingUrl; }

RemoteAssetsClient::RemoteAssetsClient(std::string apiUrl, std::string projectName, std::int64_t buildNumber)
	: apiUrl(std::move(apiUrl)), projectName(std::move(projectName)), buildNumber(buildNumber) {}

Task<RemoteAssetsClient::DownloadResult> RemoteAssetsClient::DownloadLocalizationFile(
	std::string langId, InfoTest onInfo, std::int32_t requestTimeout) {
	using enum LocalizationStatus;
	const auto [status, info] = co_await GetLocalizationInfoFromServer(langId, requestTimeout);
	if (!info) co_return DownloadResult{status};
	const auto stored = co_await FileProvider::ReadDownloadedLanguageMetaDataAsync(langId);
	if (IsLatest(stored, *info)) co_return DownloadResult{Latest};
	if (onInfo && !onInfo(*info)) co_return DownloadResult{UserCancel};
	const std::optional<DownloadInfo> download = co_await GetLanguageFromServer(*info);
	if (!download) co_return DownloadResult{DownloadS3Error};
	co_return DownloadResult{
		download->language == langId ? SameLanguageDownloaded : DifferentLanguageDownloaded, download};
}

Task<RemoteAssetsClient::InfoResult> RemoteAssetsClient::GetLocalizationInfoFromServer(
	std::string language, std::int32_t requestTimeout) {
	const auto request = std::make_shared<HttpRequest>(GetLocalizationUrl(language));
	request->SetTimeout(requestTimeout);
	const HttpResponse response = co_await SendHttp(request);
	if (const auto error = ErrorStatusOf(response)) {
		if (error != LocalizationStatus::NotFound) {
			Logger.Error(
				Format("Failed to get Localization Info from server ({0}): {1}", response.status, response.error));
		}
		co_return InfoResult{*error};
	}
	const std::optional<LocalizationInfo> info = ReadInfo(response.body);
	co_return InfoResult{info ? LocalizationStatus::SameLanguageDownloaded : LocalizationStatus::ServerError, info};
}

Task<std::optional<DownloadInfo>> RemoteAssetsClient::GetLanguageFromServer(LocalizationInfo metaData) {
	const DownloadInfo download{FileProvider::DownloadedLanguagePath(metaData.language), metaData.language};
	const HttpResponse response = co_await GetHttp(metaData.url);
	if (response.status == NotFound) co_return std::nullopt;
	if (!response.isSuccess()) co_return FailDownload(response.error);
	if (IsWebPage(response.body)) co_return FailDownload(WebPageReceived);
	try {
		Files::CreateFolder(FileProvider::DownloadedLanguagesPath());
		Files::WriteAllBytes(download.path, response.body);
		// Written last, since an existing description means that the file is up to date.
		Files::WriteAllText(FileProvider::DownloadedLanguageMetaDataPath(metaData.language),
			JsonApi::SerializeLocalizationInfo(metaData));
	} catch (const FileException& error) {
		co_return FailDownload(error.message());
	}
	co_return download;
}

std::string RemoteAssetsClient::GetLocalizationUrl(const std::string& language) const {
	return Format("{0}/api/url/localization?language={1}", apiUrl, PercentEncoded(language)) +
		Format("&platform={0}&buildNumber={1}&projectName={2}", Platform, buildNumber, PercentEncoded(projectName));
}

} // namespace velmora

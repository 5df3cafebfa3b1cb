#include "velmora/platform/remoteconfig/RemoteConfig.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/phone/NativeRemoteConfig.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"
#include "velmora/platform/time/SafeDateTime.h"

#include <algorithm>

namespace velmora {

namespace {

constexpr double SecondsUntilStale = 660;

// Anything else, such as a network's request to sign in, would replace the document that the game relies on.
bool IsDocument(const std::string& text) {
	try {
		return JsonValue::Parse(text).IsObject();
	} catch (const JsonException&) {
		return false;
	}
}

} // namespace

std::shared_ptr<RemoteConfig> RemoteConfig::Create(RemoteConfigOptions config,
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo, std::shared_ptr<IPlatformIdentification> identification,
	HTTPClientGet clientGet) {
	const auto remoteConfig = Held(
		new RemoteConfig(std::move(config), std::move(deviceInfo), std::move(identification), std::move(clientGet)));
	INativeRemoteConfigBinding::Current().Init();
	remoteConfig->listener = RemoteConfigEngineListener::CreateWithObserver(remoteConfig);
	return remoteConfig;
}

RemoteConfig::RemoteConfig(RemoteConfigOptions config, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
	std::shared_ptr<IPlatformIdentification> identification, HTTPClientGet clientGet)
	: config(std::move(config)),
	  credentials(RemoteConfigApiCredentials::DefaultCredentials(environment())),
	  deviceInfo(std::move(deviceInfo)),
	  identification(std::move(identification)),
	  httpClientGet(std::move(clientGet)) {}

void RemoteConfig::Dispose() {
	isDisposed = true;
	if (listener) listener->Dispose();
}

void RemoteConfig::OnStart() {
	Download();
	if (!data().empty()) INativeRemoteConfigBinding::Current().UpdateData(data());
}

void RemoteConfig::OnPause(bool isPaused) {
	if (!isPaused && sinceDownload.seconds() > SecondsUntilStale) Download();
}

void RemoteConfig::ForceUpdate() {
	if (isDownloading) shouldDownloadAgain = true;
	SetData({});
	Download();
}

void RemoteConfig::Download() {
	if (isDownloading || isDisposed) return;
	isDownloading = true;
	sinceDownload.Restart();
	const SecureNetworking::Request request{
		credentials.endpoint, "/config", credentials.user, credentials.password, GetQueryParameters()};
	SafeDateTime::UtcNow(); // The first call starts the trusted clock.
	downloadStarted_.Trigger();
	httpClientGet(request, [weak = WeakFrom(this)](const std::optional<SecureNetworking::Response>& response) {
		if (const auto self = weak.lock()) self->OnDownloaded(response);
	});
}

void RemoteConfig::OnDownloaded(const std::optional<SecureNetworking::Response>& response) {
	isDownloading = false;
	if (isDisposed) return;
	// This response belongs to outdated parameters.
	if (std::exchange(shouldDownloadAgain, false)) return Download();
	if (!response || !response->isSuccess() || !IsDocument(response->data))
		return downloadFailed_.Set(response ? response->data : std::string());
	UpdateLocalConfig(response->data);
	downloadFinished_.Trigger();
}

void RemoteConfig::UpdateLocalConfig(const std::string& newConfig) {
	if (newConfig == data()) return configUnchanged_.Trigger();
	SetData(newConfig);
	INativeRemoteConfigBinding::Current().UpdateData(data());
	configChanged_.Trigger();
}

void RemoteConfig::AddCustomParameters(std::shared_ptr<const HttpFields> customParameters) {
	if (!customParameters || customParameters->isEmpty()) return;
	if (std::ranges::count(customParametersList, customParameters) == 0)
		customParametersList.push_back(std::move(customParameters));
}

HttpFields RemoteConfig::GetQueryParameters() const {
	const RegionInfo region = deviceInfo->region();
	const std::string buildNumber = identification->gameBuildNumber();
	HttpFields query{
		{"region", region.countryCode},
		{"language", region.languageCode},
		{"os_v", deviceInfo->system().version},
		{"device_type", deviceInfo->model()},
		{"adid", identification->adId()},
		{"activation_date", ToText(identification->firstInstall().gameInstallDate(), "yyyy-MM-dd")},
		{"fiu", identification->deviceId()},
		{"fresh_install", ToText(identification->isFirstSession())},
		{"platform", INativeRemoteConfigBinding::Current().platformIdentifier()},
		{"lib_v", identification->platformVersion()},
		{"game_v", identification->gameVersion()},
		{"bundle_id", identification->bundleId()},
		{"build_n", buildNumber == "0" ? "1" : buildNumber},
		{"player_id", identification->player()->accountId()},
		{"project_id", identification->projectId()},
		{"project_environment", ToLowercaseString(environment())},
	};
	for (const auto& parameters : customParametersList) {
		for (const auto& [name, values] : parameters->entries()) {
			for (const std::string& value : values) query.Add(name, value);
		}
	}
	return query;
}

std::any RemoteConfig::GetAny(const std::string& rootElement, std::any fallback, Convert convert) {
	if (const std::any* cached = objectCache.Find(rootElement); cached && cached->type() == fallback.type())
		return *cached;
	if (data().empty()) return fallback;
	std::any value = std::move(fallback);
	try {
		const JsonValue document = JsonValue::Parse(data());
		if (!document.IsObject()) throw JsonException("expected an object");
		if (const JsonValue& member = document[rootElement]; !member.IsNull()) value = convert(member);
	} catch (const JsonException&) {
		Log::Error("[RemoteConfig] Could not deserialize server response. Error=" + TextOf(std::current_exception()));
	}
	objectCache.Set(rootElement, value);
	return value;
}

const std::string& RemoteConfig::data() {
	if (dataCached.empty()) dataCached = Preferences::Current().GetText(cacheKey());
	return dataCached;
}

void RemoteConfig::SetData(const std::string& newData) {
	Preferences::Current().SetText(cacheKey(), newData);
	Preferences::Current().TrySave();
	dataCached = newData;
	objectCache = {};
}

std::string RemoteConfig::cacheKey() const { return "RemoteConfig.CacheData." + NameOf(environment()); }

} // namespace velmora

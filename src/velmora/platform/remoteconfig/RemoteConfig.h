#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/platform/basicauth/SecureNetworking.h"
#include "velmora/platform/remoteconfig/IRemoteConfig.h"
#include "velmora/platform/remoteconfig/RemoteConfigApiCredentials.h"
#include "velmora/platform/remoteconfig/RemoteConfigEngineListener.h"
#include "velmora/platform/remoteconfig/RemoteConfigOptions.h"

namespace velmora {

class IPlatformDeviceInfo;
class IPlatformIdentification;

// Downloads the configuration document in the first frame, after a long pause of the app, and on request. The last
// document is kept in the preferences and passed to the phone's native libraries. Only one download runs at a time.
class RemoteConfig : public Owned, public IRemoteConfig, public IEngineObserver {
public:
	using HTTPClientGet = std::function<void(const SecureNetworking::Request&, SecureNetworking::Callback)>;

	// config.options must be set.
	static std::shared_ptr<RemoteConfig> Create(RemoteConfigOptions config,
		std::shared_ptr<IPlatformDeviceInfo> deviceInfo, std::shared_ptr<IPlatformIdentification> identification,
		HTTPClientGet clientGet = &SecureNetworking::Get);
	void Dispose() override;

	IEventBinder<>& downloadStarted() override { return downloadStarted_; }
	IEventBinder<>& downloadFinished() override { return downloadFinished_; }
	IEventBinder<std::string>& downloadFailed() override { return downloadFailed_; }
	IEventBinder<>& configChanged() override { return configChanged_; }
	IEventBinder<>& configUnchanged() override { return configUnchanged_; }

	HttpFields GetQueryParameters() const override;
	void AddCustomParameters(std::shared_ptr<const HttpFields> customParameters) override;
	void ForceUpdate() override;
	void UpdateLocalConfig(const std::string& newConfig) override;

	void OnStart() override;
	void OnPause(bool isPaused) override;

protected:
	std::any GetAny(const std::string& rootElement, std::any fallback, Convert convert) override;

private:
	RemoteConfig(RemoteConfigOptions config, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
		std::shared_ptr<IPlatformIdentification> identification, HTTPClientGet clientGet);

	void Download();
	void OnDownloaded(const std::optional<SecureNetworking::Response>& response);
	const std::string& data();
	void SetData(const std::string& newData);
	std::string cacheKey() const;
	PlatformEnvironment environment() const { return config.options.value().environment; }

	const RemoteConfigOptions config;
	const RemoteConfigApiCredentials credentials;
	const std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	const std::shared_ptr<IPlatformIdentification> identification;
	const HTTPClientGet httpClientGet;
	Ref<RemoteConfigEngineListener> listener;

	BindableEvent<> downloadStarted_;
	BindableEvent<> downloadFinished_;
	BindableEvent<std::string> downloadFailed_{true};
	BindableEvent<> configChanged_;
	BindableEvent<> configUnchanged_;

	std::vector<std::shared_ptr<const HttpFields>> customParametersList;
	OrderedMap<std::string, std::any> objectCache;
	std::string dataCached;
	Stopwatch sinceDownload;
	bool isDownloading = false;
	bool shouldDownloadAgain = false;
	bool isDisposed = false;
};

} // namespace velmora

#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/core/PlayerPrefsProvider.h"
#include "velmora/platform/deeplinks/DeepLinkApi.h"
#include "velmora/platform/deeplinks/DeepLinkConfig.h"
#include "velmora/platform/deeplinks/IDeepLinkService.h"

namespace velmora {

// Resolves the links that open the app, and creates new ones. It also reports each installation once, as soon as the
// player's tracking status is known; cross-promotion uses this to attribute installs.
class DeepLinkService : public Owned, public IDeepLinkService {
public:
	DeepLinkService(DeepLinkConfig deepLinkConfig, std::shared_ptr<IPlatformLogger> logger,
		std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi, const IVelmoraPlatform& platform,
		std::shared_ptr<IPlayerPrefsProvider> playerPrefsProvider);
	// Starts listening, and resolves the link that the app was started with.
	void Start();
	void Dispose() override { disposables.Dispose(); }

	IEventBinder<DeepLink>& onDeepLink() override { return deepLinks; }
	IEventBinder<std::optional<Attribution>>& onAttribution() override { return attributions; }
	IEventBinder<>& onInstallEventSent() { return installEventSent; }

	// Ignores URLs of other domains and links that cannot be resolved.
	void OnDeeplink(const std::string& url);
	Task<> ProcessDeepLink(std::string shortId);
	Task<Result<>> DeleteInstalls();
	DeepLinks::Device DeviceIdentifiers() const;

	// Returns the last path segment if the URL belongs to a configured domain, otherwise an empty text.
	static std::string GetShortLinkIdFromUrl(const DeepLinkConfig& config, const std::string& url);

private:
	void ReadSessionLink(const std::string& actionId, const Callback<DeepLink>& read) override;
	Token SubscribeToLinks(std::string actionId, Callback<DeepLink> read) override;
	Task<Result<DeepLink>> CreateLink(std::string actionId, std::string payload, LinkOptions options) override;
	void Deliver(const DeepLink& link, const Callback<DeepLink>& read) const;
	Task<> ReportInstall();
	Task<Result<>> SendInstallEvent();

	DeepLinkConfig deepLinkConfig;
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi;
	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	std::shared_ptr<ITrackingTransparency> trackingTransparency;
	std::shared_ptr<IPlayerPrefsProvider> playerPrefsProvider;
	OrderedMap<std::string, DeepLink> sessionLinks; // the latest link of each action
	BindableEvent<DeepLink> deepLinks{true};
	BindableEvent<std::optional<Attribution>> attributions{true};
	BindableEvent<> installEventSent;
	Disposables disposables;
};

} // namespace velmora

#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/phone/Links.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/core/PlayerPrefsProvider.h"
#include "velmora/platform/core/RetryTimer.h"
#include "velmora/platform/deeplinks/DeepLinkApi.h"
#include "velmora/platform/deeplinks/DeepLinkConfig.h"
#include "velmora/platform/deeplinks/IDeepLinkService.h"

#include <map>
#include <set>

namespace velmora {

class IPlatformAccountManagerInternal;

// Resolves the links that open the app, and creates new ones. It also reports each installation once, as soon as the
// player's tracking status is known; cross-promotion uses this to attribute installs.
class DeepLinkService : public Owned, public IDeepLinkService {
public:
	DeepLinkService(DeepLinkConfig deepLinkConfig, std::shared_ptr<IPlatformLogger> logger,
		std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi, const IVelmoraPlatform& platform,
		std::shared_ptr<IPlayerPrefsProvider> playerPrefsProvider);
	// Resolves the link that the app was started with, and all later ones.
	void Start(IPlatformAccountManagerInternal& accountManager);
	void Dispose() override;

	IEventBinder<DeepLink>& onDeepLink() override { return deepLinks; }
	IEventBinder<std::optional<Attribution>>& onAttribution() override { return attributions; }
	IEventBinder<>& onInstallEventSent() { return installEventSent; }

	Task<Result<>> DeleteInstalls();
	DeepLinks::Device DeviceIdentifiers() const;

	// Returns the last path segment if the URL belongs to a configured domain, otherwise an empty text.
	static std::string GetShortLinkIdFromUrl(const DeepLinkConfig& config, const std::string& url);

private:
	std::string ShortIdOf(const std::string& url) const;
	// A link stays in ILinks until it is resolved, or the service goes on refusing it: it is tried again after a while,
	// when the app resumes, and after each sign-in. URLs of other domains are left to the host.
	void HandleLinks();
	Task<> ProcessDeepLink(std::string url);
	bool IsRefusedAgain(const std::string& url);
	void EndRound();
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
	std::shared_ptr<ILinks> links = ILinks::CurrentShared();
	std::set<std::string> resolving; // the URLs of requests under way
	std::map<std::string, double> firstRefusals; // game time by URL
	std::shared_ptr<RetryTimer> retry = Make<RetryTimer>(WhileAlive(this, [this] { HandleLinks(); }));
	OrderedMap<std::string, DeepLink> sessionLinks; // the latest link of each action
	BindableEvent<DeepLink> deepLinks{true};
	BindableEvent<std::optional<Attribution>> attributions{true};
	BindableEvent<> installEventSent;
	Disposables disposables;
};

} // namespace velmora

#pragma once

#include "base/Disposables.h"
#include "platform/core/options/PlatformEnvironment.h"

namespace Velmora {

class AuthenticationResults;
class IABTest;
class IAdjust;
class IAnalytics;
class IAudiences;
class IChatClient;
class IChatManagementClient;
class IClansCenter;
class IConfiguration;
class ICrossPromoService;
class IDeepLinkService;
class IFacebook;
class IFriendsService;
class ILeaderboardsService;
class IMailbox;
class IMetagameConnection;
class INotificationCenter;
class IOffers;
class IPlatformAccountManager;
class IPlatformApplicationEvents;
class IPlatformCloudSave;
class IPlatformDeviceInfo;
class IPlatformIdentification;
class IPlatformLogger;
class IPlatformNetworking;
class IPlatformTelemetry;
class IPlatformThreading;
class IPlayerConsent;
class IPlayerJourney;
class IPlayerProfileManager;
class IPlaytest;
class IPopups;
class IRemoteConfig;
class ISingular;
class IStore;
class ITrackingTransparency;
class IUserReport;
class IWallet;
class IdentificationAlternateInstrumentation;

// The platform's services. VelmoraPlatformBuilder makes and fills it; a service that was not asked for is empty. There
// is one platform at a time: the next can be built once this one is disposed. Then its services have stopped and answer
// nobody, but their getters keep working.
class VelmoraPlatform : public Owned, public IDisposable {
public:
	// The platform that exists now, or null.
	static VelmoraPlatform* current() { return sharedInstance; }
	// Lets the next platform be built although this one was not disposed.
	static void ResetState();

	explicit VelmoraPlatform(PlatformEnvironment environment);
	~VelmoraPlatform() override;
	void Dispose() override;

	const PlatformEnvironment environment;

	std::shared_ptr<IPlatformAccountManager> account;
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlatformNetworking> networkClient;
	std::shared_ptr<IPlatformTelemetry> telemetry;
	std::shared_ptr<IPlayerConsent> playerConsent;
	std::shared_ptr<ITrackingTransparency> trackingTransparency;
	std::shared_ptr<IPlatformApplicationEvents> applicationEvents;
	std::shared_ptr<IPlatformThreading> threading;
	std::shared_ptr<IFacebook> facebook;
	std::shared_ptr<IPlatformCloudSave> cloudSave;
	std::shared_ptr<IPlayerProfileManager> playerProfileManager;
	std::shared_ptr<IdentificationAlternateInstrumentation> identificationInstrumentation;

	std::shared_ptr<IAnalytics> analytics;
	std::shared_ptr<ISingular> singular;
	std::shared_ptr<ILeaderboardsService> leaderboards;
	std::shared_ptr<INotificationCenter> notificationCenter;
	std::shared_ptr<IAdjust> adjust;
	std::shared_ptr<IDeepLinkService> deepLink;
	std::shared_ptr<IMailbox> mailbox;
	std::shared_ptr<IPlaytest> playtest;
	std::shared_ptr<IFriendsService> friends;
	std::shared_ptr<IUserReport> userReport;
	std::shared_ptr<IChatClient> chat;
	std::shared_ptr<IChatManagementClient> chatManagement;
	std::shared_ptr<IConfiguration> configuration;
	std::shared_ptr<IRemoteConfig> remoteConfig;
	std::shared_ptr<IABTest> abTest;
	std::shared_ptr<IMetagameConnection> metagameConnection;
	std::shared_ptr<IWallet> wallet;
	std::shared_ptr<IStore> store;
	std::shared_ptr<IPopups> popups;
	std::shared_ptr<IOffers> offers;
	std::shared_ptr<IClansCenter> clans;
	std::shared_ptr<IAudiences> audiences;
	std::shared_ptr<IPlayerJourney> playerJourney;
	std::shared_ptr<ICrossPromoService> crossPromo;

	// Services that have to end with the platform. They end in this order, whatever the order in which they were built.
	struct Endings {
		std::shared_ptr<IDisposable> analytics;
		std::shared_ptr<IDisposable> notificationCenter;
		std::shared_ptr<IDisposable> remoteConfig;
		std::shared_ptr<IDisposable> playerJourney;
		std::shared_ptr<IDisposable> metagameConnection;
		std::shared_ptr<IDisposable> deepLink;
		std::shared_ptr<IDisposable> crossPromo;
		std::shared_ptr<IDisposable> applicationEvents;
		// The core itself: requests, subscriptions, the logger last.
		Disposables core;
	} endings;

private:
	static VelmoraPlatform* sharedInstance;
};

} // namespace Velmora

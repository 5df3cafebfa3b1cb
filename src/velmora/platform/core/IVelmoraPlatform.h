#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/core/options/PlatformEnvironment.h"

namespace velmora {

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
class IPlatformCloudSave;
class IPlatformDeviceInfo;
class IPlatformIdentification;
class IPlatformLogger;
class IPlatformNetworking;
class IPlatformTelemetry;
class IPlayerConsent;
class IPlayerJourney;
class IPlayerProfileManager;
class IPlaytest;
class IPopups;
class ISingular;
class IStore;
class ITrackingTransparency;
class IUserReport;
class IWallet;

// Services whose interfaces are not stable yet.
struct VelmoraPlatformExperimental {
	std::shared_ptr<IPlatformCloudSave> cloudSave;
	std::shared_ptr<IPlayerProfileManager> playerProfileManager;
	std::shared_ptr<ISingular> singular;
};

// The built platform: one field per service, null for a service that was not asked for. VelmoraPlatformBuilder makes
// it. Only one can exist at a time, so dispose it before building the next; afterwards its services do nothing, but
// their getters still work. Calls that are under way then end without a result: their tasks are cancelled, and their
// callbacks never run. The chat clients are the game's to dispose.
class IVelmoraPlatform : public Owned, public IDisposable {
public:
	const PlatformEnvironment environment;

	std::shared_ptr<IPlatformAccountManager> account;
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlatformNetworking> networkClient;
	std::shared_ptr<IPlatformTelemetry> telemetry;
	std::shared_ptr<IPlayerConsent> playerConsent;
	std::shared_ptr<ITrackingTransparency> trackingTransparency;
	std::shared_ptr<IAdjust> adjust;
	std::shared_ptr<IDeepLinkService> deepLink;
	std::shared_ptr<ICrossPromoService> crossPromo;
	std::shared_ptr<IMailbox> mailbox;
	std::shared_ptr<IPlaytest> playtest;
	std::shared_ptr<IUserReport> userReport;
	std::shared_ptr<IAnalytics> analytics;
	std::shared_ptr<ILeaderboardsService> leaderboards;
	std::shared_ptr<IFriendsService> friends;
	std::shared_ptr<INotificationCenter> notificationCenter;
	std::shared_ptr<IAudiences> audiences;
	std::shared_ptr<IWallet> wallet;
	std::shared_ptr<IStore> store;
	std::shared_ptr<IOffers> offers;
	std::shared_ptr<IPopups> popups;
	std::shared_ptr<IClansCenter> clans;
	std::shared_ptr<IMetagameConnection> metagameConnection;
	std::shared_ptr<ISingular> singular;
	std::shared_ptr<IFacebook> facebook;
	std::shared_ptr<IConfiguration> configuration;
	std::shared_ptr<IPlatformCloudSave> cloudSave;
	std::shared_ptr<IPlayerProfileManager> playerProfileManager;
	std::shared_ptr<IPlayerJourney> playerJourney;
	VelmoraPlatformExperimental experimental;
	std::shared_ptr<IChatClient> chat;
	std::shared_ptr<IChatManagementClient> chatManagement;

protected:
	explicit IVelmoraPlatform(PlatformEnvironment environment) : environment(environment) {}
};

} // namespace velmora

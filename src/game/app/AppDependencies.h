#pragma once

#include "base/events/Disposables.h"

class IAccountRecovery;
class IAdsWrapper;
class PlatformAuthenticationHandler;
class RemoteConfig;
class Scope;

namespace Velmora {
class IAnalytics;
class ILeaderboardsService;
class INotificationCenter;
class IPlatformCloudSave;
class IPlatformDeviceInfo;
class IPlatformIdentification;
class IPlayerProfileManager;
class IPlaytest;
class IVelmoraPlatform;
} // namespace Velmora

// What the boot has brought up before the app's scope is built. It is anew for each run of the game.
class AppDependencies : public Owned, public IDisposable {
public:
	~AppDependencies() override;
	// Ends the platform and the advertisements, so that the next run can begin with its own.
	void Dispose() override;
	void Register(Scope& scope) const;

	std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	std::shared_ptr<Velmora::IVelmoraPlatform> platform;
	std::shared_ptr<RemoteConfig> remoteConfig; // with the data set
	std::shared_ptr<IAccountRecovery> accountRecovery;
	std::shared_ptr<Velmora::IPlatformIdentification> identification;
	std::shared_ptr<Velmora::IPlatformDeviceInfo> deviceInfo;
	std::shared_ptr<Velmora::INotificationCenter> notificationCenter;
	std::shared_ptr<Velmora::IPlatformCloudSave> cloudSave;
	std::shared_ptr<Velmora::IAnalytics> analytics;
	std::shared_ptr<Velmora::IPlaytest> playtest;
	std::shared_ptr<Velmora::IPlayerProfileManager> playerProfileManager;
	std::shared_ptr<Velmora::ILeaderboardsService> leaderboardsService;
	std::shared_ptr<IAdsWrapper> adsWrapper;
};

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

// The objects that are created at startup before the dependency injection container. Each run of the game gets new
// ones.
class AppDependencies : public Owned, public IDisposable {
public:
	~AppDependencies() override;
	// Shuts down the platform and the advertisements, so that the next run can create its own.
	void Dispose() override;
	void Register(Scope& scope) const;

	std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	std::shared_ptr<Velmora::IVelmoraPlatform> platform;
	std::shared_ptr<RemoteConfig> remoteConfig; // includes the data set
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

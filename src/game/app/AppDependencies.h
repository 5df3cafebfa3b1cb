#pragma once

#include "velmora/base/events/Disposables.h"

namespace velmora {
class IAnalytics;
class ILeaderboardsService;
class INotificationCenter;
class IPlatformCloudSave;
class IPlatformDeviceInfo;
class IPlatformIdentification;
class IPlayerProfileManager;
class IPlaytest;
class IVelmoraPlatform;
class Scope;
} // namespace velmora

namespace critters {

class IAccountRecovery;
class IAdsWrapper;
class PlatformAuthenticationHandler;
class RemoteConfig;

// The objects that are created at startup before the dependency injection container. Each run of the game gets new
// ones.
class AppDependencies : public Owned, public IDisposable {
public:
	~AppDependencies() override;
	// Shuts down the platform and the advertisements, so that the next run can create its own.
	void Dispose() override;
	void Register(Scope& scope) const;

	std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	std::shared_ptr<IVelmoraPlatform> platform;
	std::shared_ptr<RemoteConfig> remoteConfig; // includes the data set
	std::shared_ptr<IAccountRecovery> accountRecovery;
	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	std::shared_ptr<INotificationCenter> notificationCenter;
	std::shared_ptr<IPlatformCloudSave> cloudSave;
	std::shared_ptr<IAnalytics> analytics;
	std::shared_ptr<IPlaytest> playtest;
	std::shared_ptr<IPlayerProfileManager> playerProfileManager;
	std::shared_ptr<ILeaderboardsService> leaderboardsService;
	std::shared_ptr<IAdsWrapper> adsWrapper;

protected:
	Disposables disposables;
};

} // namespace critters

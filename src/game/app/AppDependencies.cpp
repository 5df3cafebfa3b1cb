#include "game/app/AppDependencies.h"

#include "game/account/IAccountRecovery.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/ads/IAdsWrapper.h"
#include "game/config/GameData.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/leaderboards/ILeaderboardsService.h"
#include "velmora/platform/notifications/INotificationCenter.h"
#include "velmora/platform/playtest/IPlaytest.h"
#include "velmora/platform/profiles/IPlayerProfileManager.h"

namespace critters {

AppDependencies::~AppDependencies() = default;

void AppDependencies::Dispose() {
	disposables.Dispose();
	if (adsWrapper) adsWrapper->Dispose();
	if (platform) platform->Dispose();
}

void AppDependencies::Register(Scope& scope) const {
	scope.Instance(authenticationHandler).AlsoAs<IPlatformPlayer>();
	scope.Instance(accountRecovery);
	scope.Instance(identification);
	scope.Instance(deviceInfo);
	scope.Instance(notificationCenter);
	scope.Instance(cloudSave);
	scope.Instance(analytics);
	scope.Instance(playtest);
	scope.Instance(playerProfileManager);
	scope.Instance(leaderboardsService);
	scope.Instance(adsWrapper);
	RegisterGameData(scope, remoteConfig);
}

} // namespace critters

#include "game/app/AppDependencies.h"

#include "engine/injection/Container.h"
#include "game/account/IAccountRecovery.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/ads/IAdsWrapper.h"
#include "game/config/GameData.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/cloudsave/IPlatformCloudSave.h"
#include "platform/core/IVelmoraPlatform.h"
#include "platform/device/IPlatformDeviceInfo.h"
#include "platform/device/IPlatformIdentification.h"
#include "platform/leaderboards/ILeaderboardsService.h"
#include "platform/notifications/INotificationCenter.h"
#include "platform/playtest/IPlaytest.h"
#include "platform/profiles/IPlayerProfileManager.h"

namespace critters {

AppDependencies::~AppDependencies() = default;

void AppDependencies::Dispose() {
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

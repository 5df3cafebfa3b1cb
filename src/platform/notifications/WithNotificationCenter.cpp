#include "platform/builder/PlatformBuild.h"
#include "platform/builder/VelmoraPlatformBuilder.h"
#include "platform/notifications/NotificationCenter.h"
#include "platform/notifications/PushTokenRegistration.h"

namespace Velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithNotificationCenter(
	NotificationCenterOptions notificationCenterOptions) {
	return AddStep(
		BuildStep::NotificationCenter, [options = std::move(notificationCenterOptions)](PlatformBuild& build) {
			VelmoraPlatform& platform = *build.platform;
			if (!platform.analytics) return;
			const auto logger = build.ChildLogger()->WithPrefix("[Notifications]");
			const auto center = Make<NotificationCenter>(options, logger, platform.analytics, build.networking());
			platform.notificationCenter = center;
			platform.endings.others.Add(center);
			build.enabledServices.push_back(PlatformService::Notifications);
			center->Initialize();
			if (!options.usePushNotifications) return;
			const auto push = Make<PushTokenRegistration>(platform, build.networking(), logger);
			platform.endings.others.Add(push);
			push->Start(*build.accountManager());
		});
}

} // namespace Velmora

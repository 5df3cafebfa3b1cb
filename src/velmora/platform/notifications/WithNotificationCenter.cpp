/*
 * Adds the build step that creates the notification center and, if the options ask for push
 * notifications, the push token registration. Both objects go into one Disposables, through which
 * the platform ends them. Without analytics the step only warns and creates nothing.
 */
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/notifications/NotificationCenter.h"
#include "velmora/platform/notifications/PushTokenRegistration.h"

namespace velmora {

namespace {

void BuildNotificationCenter(const NotificationCenterOptions& options, PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	if (!platform.analytics) return build.WarnOfMissing("WithNotificationCenter", "WithAnalytics");
	const auto ending = std::make_shared<Disposables>();
	// Handed to the platform while still empty; the shared pointer lets the objects added below
	// reach it.
	platform.endings.notificationCenter = ending;

	const auto logger = build.ChildLogger()->WithPrefix("[Notifications]");
	const auto center = Make<NotificationCenter>(options, logger, platform.analytics, build.networking());
	platform.notificationCenter = center;
	ending->Add(center);
	build.enabledServices.push_back(PlatformService::Notifications);
	center->Initialize();
	if (!options.usePushNotifications) return;

	const auto push = Make<PushTokenRegistration>(platform, build.networking(), logger);
	// Added before Start, so that the ending already covers a registration that is still pending.
	ending->Add(push);
	push->Start(*build.accountManager());
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithNotificationCenter(
	NotificationCenterOptions notificationCenterOptions) {
	return AddStep(
		BuildStep::NotificationCenter, std::bind_front(&BuildNotificationCenter, std::move(notificationCenterOptions)));
}

} // namespace velmora

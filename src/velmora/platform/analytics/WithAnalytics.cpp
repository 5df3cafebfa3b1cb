/*
 * Adds analytics to the platform as a build step. The WithAnalytics overloads lead to the one that
 * takes only options, which registers the step; when it runs, BuildAnalytics chooses the service
 * and then connects the account, device, consent and application-event services to it. Those
 * services are dereferenced, as are identification and telemetry when the default service is made,
 * so they must exist before this step.
 */
#include "velmora/platform/account/AccountManagerAnalytics.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/analytics/Analytics.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/device/DeviceInfoAnalytics.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/PlatformApplicationEvents.h"
#include "velmora/platform/device/PlatformDeviceInfo.h"
#include "velmora/platform/device/PlatformPlayerConsent.h"

namespace velmora {

namespace {

// The casts are safe, since BuildCoreServices creates exactly these classes.
void EnableCoreAnalytics(const VelmoraPlatform& platform) {
	const std::shared_ptr<IAnalytics>& analytics = platform.analytics;
	dynamic_cast<IPlatformAccountManagerInternal&>(*platform.account)
		.EnableAnalytics(std::make_shared<AccountManagerAnalytics>(
			std::dynamic_pointer_cast<IPlatformIdentificationInternal>(platform.identification), analytics));
	dynamic_cast<PlatformDeviceInfo&>(*platform.deviceInfo).EnableAnalytics(DeviceInfoAnalytics(analytics));
	dynamic_cast<PlatformPlayerConsent&>(*platform.playerConsent)
		.EnableAnalytics(std::make_shared<PlayerConsentAnalytics>(analytics));
	dynamic_cast<PlatformApplicationEvents&>(*platform.applicationEvents)
		.EnableAnalytics(std::make_shared<ApplicationEventsAnalytics>(analytics));
}

void BuildAnalytics(PlatformBuild& build, const AnalyticsOptions& options) {
	VelmoraPlatform& platform = *build.platform;
	platform.analytics = options.customAnalytics;
	// A custom service replaces the default one completely; the other options are then not used in
	// this function.
	if (!platform.analytics) {
		platform.analytics = Make<Analytics>(
			options, *platform.identification, platform.trackingTransparency, *platform.telemetry, build.ChildLogger());
	}
	// Null when a custom service does not implement IDisposable.
	platform.endings.analytics = std::dynamic_pointer_cast<IDisposable>(platform.analytics);
	// Must follow the assignment of platform.analytics, which is read there and handed to each
	// core service.
	EnableCoreAnalytics(platform);
	build.enabledServices.push_back(PlatformService::Analytics);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAnalytics() { return WithAnalytics(AnalyticsOptions()); }

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAnalytics(AnalyticsOptions analyticsOptions) {
	// Set when the builder is called, not when the step runs. A later call overwrites it, even
	// with options that leave it unset.
	options.legacyAndroidHalvexAppId = analyticsOptions.legacyAndroidHalvexAppId;
	// The options are captured by value because the parameter no longer exists when the step runs.
	return AddStep(
		BuildStep::Analytics, [analyticsOptions](PlatformBuild& build) { BuildAnalytics(build, analyticsOptions); });
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAnalytics(std::string halvexAppId) {
	return WithAnalytics(std::move(halvexAppId), AnalyticsOptions());
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAnalytics(
	std::string halvexAppId, AnalyticsOptions analyticsOptions) {
	// The separate argument wins over an id already present in the options.
	analyticsOptions.halvexAppId = std::move(halvexAppId);
	return WithAnalytics(std::move(analyticsOptions));
}

} // namespace velmora

/*
 * Adds the build step that starts the playtest service, which needs analytics and is left out with
 * a warning otherwise. The Playtest object lives only during the step; the manager it returns
 * stays with the platform.
 */
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/playtest/Playtest.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithPlaytest() { return WithPlaytest(PlaytestOptions()); }

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithPlaytest(PlaytestOptions playtestOptions) {
	return AddStep(BuildStep::Playtest, [playtestOptions](PlatformBuild& build) {
		VelmoraPlatform& platform = *build.platform;
		if (!platform.analytics) return build.WarnOfMissing("WithPlaytest", "WithAnalytics");
		const Playtests::Playtest playtest(platform.analytics, platform.deviceInfo, platform.identification,
			platform.trackingTransparency, build.ChildLogger(), build.networking(), platform.applicationEvents);
		const auto manager = playtest.Initialize(playtestOptions);
		platform.playtest = manager;
		// Calls Close and not Dispose, because Dispose would abort a running recording, while
		// Close finishes it for upload in a later session.
		platform.endings.others.Add(MakeToken([manager] { manager->Close(); }));
		build.enabledServices.push_back(PlatformService::Playtest);
	});
}

} // namespace velmora

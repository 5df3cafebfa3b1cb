/*
 * Adds the build step that creates the user report service and then lists it among the enabled
 * services.
 */
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/reports/UserReport.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithUserReport() {
	return AddStep(BuildStep::UserReport, [](PlatformBuild& build) {
		// Identification and device info are read when the step runs, not when it is added.
		build.platform->userReport = Make<UserReport>(
			build.ChildLogger(), build.networking(), build.platform->identification, build.platform->deviceInfo);
		build.enabledServices.push_back(PlatformService::UserReport);
	});
}

} // namespace velmora

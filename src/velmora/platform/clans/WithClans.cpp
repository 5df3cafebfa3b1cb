#include "velmora/engine/Log.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/clans/ClansCenter.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithClans(ClansOptions clansOptions) {
	return AddStep(BuildStep::Clans, [clansOptions](PlatformBuild& build) {
		VelmoraPlatform& platform = *build.platform;
		const auto center = Make<ClansCenter>(
			platform.identification, build.networking(), platform.analytics, build.ChildLogger());
		platform.clans = center;
		platform.endings.others.Add(center);
		build.enabledServices.push_back(PlatformService::Clans);
		center->Initialize(clansOptions, *build.accountManager(),
			[](const ClanError& error) { Log::Error("Clans initialization failed. Error=" + error.ToText()); });
	});
}

} // namespace velmora

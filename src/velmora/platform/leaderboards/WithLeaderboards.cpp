#include "velmora/engine/device/Files.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/leaderboards/LeaderboardsService.h"
#include "velmora/platform/persistency/FilePersistency.h"

namespace velmora {

namespace {

void BuildLeaderboards(PlatformBuild& build) {
	const auto cacheFile = std::make_shared<FilePersistency>(
		Files::Join(build.options.storagePath, "platform_leaderboard_cache.json"), std::make_shared<JsonSerializer>());
	const auto service = Make<LeaderboardsService>(
		*build.accountManager(), build.networking(), cacheFile, *build.platform->telemetry);
	build.platform->leaderboards = service;
	build.platform->endings.others.Add(service);
	build.enabledServices.push_back(PlatformService::Leaderboards);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithLeaderboards() {
	return AddStep(BuildStep::Leaderboards, &BuildLeaderboards);
}

} // namespace velmora

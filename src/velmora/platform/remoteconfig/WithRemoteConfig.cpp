#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/remoteconfig/RemoteConfig.h"

namespace velmora {

namespace {

void BuildRemoteConfig(const RemoteConfigOptions& options, PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	if (!platform.analytics) return build.WarnOfMissing("WithRemoteConfig", "WithAnalytics");
	const auto remoteConfig = RemoteConfig::Create(options, platform.deviceInfo, platform.identification);
	platform.remoteConfig = remoteConfig;
	platform.endings.remoteConfig = remoteConfig;
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithRemoteConfig() { return WithRemoteConfig({}); }

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithRemoteConfig(RemoteConfigOptions remoteConfigOptions) {
	remoteConfigOptions.options = options.platform;
	return AddStep(BuildStep::RemoteConfig, std::bind_front(&BuildRemoteConfig, std::move(remoteConfigOptions)));
}

} // namespace velmora

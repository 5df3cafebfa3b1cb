/*
 * Adds the configuration step to the platform builder. The step chains the sources of scopes,
 * gives them to a manager together with the writer for the disk cache, and publishes that manager
 * as the platform's configuration service. It reads the identification, device, telemetry and
 * networking services from the build, so those must be in place before it runs.
 */
#include "platform/builder/PlatformBuild.h"
#include "platform/builder/VelmoraPlatformBuilder.h"
#include "platform/configuration/ConfigurationManager.h"
#include "platform/configuration/ConfigurationManagerSettings.h"
#include "platform/configuration/cache/DiskCacheProvider.h"
#include "platform/configuration/cache/DiskCacheWriter.h"
#include "platform/configuration/providers/BuildConfigurationProvider.h"
#include "platform/configuration/remote/RemoteConfigurationProvider.h"
#include "platform/core/networking/PlatformServiceHosts.h"
#include "platform/device/IPlatformIdentification.h"
#include "platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

using namespace Configuration;

namespace {

std::shared_ptr<IConfigurationProvider> MakeRemoteProvider(
	const PlatformBuild& build, const std::shared_ptr<IPlatformLogger>& logger) {
	const VelmoraPlatform& platform = *build.platform;
	const auto hosts = PlatformServiceHosts::FromSettings();
	return Make<RemoteConfigurationProvider>(
		RemoteConfigurationProvider::Services{
			build.networking(), platform.identification, platform.deviceInfo, logger, platform.singular},
		platform.environment, hosts.UrlOf(hosts.configurationHost));
}

// The disk cache keeps using the current account, even if the player switches accounts later.
void BuildConfiguration(const ConfigurationOptions& options, PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	const auto logger = build.ChildLogger();
	const std::string environment = ToLowercaseString(platform.environment);
	const std::string gameVersion = platform.identification->gameVersion();
	// The account id is read once, here, so a player must already exist.
	const auto folder = CacheFolder::For(environment, platform.identification->player()->accountId());

	// The order is that of the fallback: service, disk cache, shipped files. The cache's reader
	// and the writer below share one folder and game version, so that saved scopes are found
	// again.
	ConfigurationManager::Providers providers{
		MakeRemoteProvider(build, logger), Make<DiskCacheProvider>(folder, gameVersion, logger)};
	// Load throws when its file is missing, which ends this step before a manager exists; the flag
	// only decides whether the third provider joins.
	if (const auto settings = ConfigurationManagerSettings::Load(); settings.enableLocalFallbackConfigs)
		providers.push_back(
			Make<BuildConfigurationProvider>(settings.GetConfigsFolderPathFromResources(environment), logger));

	const auto manager = Make<ConfigurationManager>(options, std::move(providers),
		Make<DiskCacheWriter>(folder, gameVersion, logger), *logger, platform.telemetry->metrics());
	platform.configuration = manager;
	platform.endings.others.Add(manager);
	build.enabledServices.push_back(PlatformService::Configuration);
	// Comes last, when the platform already holds the manager.
	manager->Initialize();
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithConfiguration(ConfigurationOptions configurationOptions) {
	// The options are moved into the bound step, so it does not depend on this call's argument
	// staying alive.
	return AddStep(BuildStep::Configuration, std::bind_front(&BuildConfiguration, std::move(configurationOptions)));
}

} // namespace velmora

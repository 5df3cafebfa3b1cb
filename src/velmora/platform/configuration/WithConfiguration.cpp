/*
 * Registers a build step that puts the configuration service together from its sources, the disk
 * cache writer and the manager that uses them. The cache's reader and writer get the same folder
 * and game version, so that the one accepts what the other has stored. The step publishes the
 * finished manager in the platform and adds it to the platform's endings before it initializes it.
 */
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/configuration/ConfigurationManager.h"
#include "velmora/platform/configuration/ConfigurationManagerSettings.h"
#include "velmora/platform/configuration/cache/DiskCacheProvider.h"
#include "velmora/platform/configuration/cache/DiskCacheWriter.h"
#include "velmora/platform/configuration/providers/BuildConfigurationProvider.h"
#include "velmora/platform/configuration/remote/RemoteConfigurationProvider.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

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
	// The same lowercase name selects both the cache folder and the folder of the shipped files.
	const std::string environment = ToLowercaseString(platform.environment);
	const std::string gameVersion = platform.identification->gameVersion();
	// This also reads the cache's key. A key or IV that is not valid Base64 throws here, before
	// the platform knows of a configuration service.
	const auto folder = CacheFolder::For(environment, platform.identification->player()->accountId());

	// The order of this list is the order in which sources are asked: the service, then the cache.
	// The shipped files are appended last, so that they only fill gaps.
	ConfigurationManager::Providers providers{
		MakeRemoteProvider(build, logger), Make<DiskCacheProvider>(folder, gameVersion, logger)};
	if (const auto settings = ConfigurationManagerSettings::Load(); settings.enableLocalFallbackConfigs)
		providers.push_back(
			Make<BuildConfigurationProvider>(settings.GetConfigsFolderPathFromResources(environment), logger));

	const auto manager = Make<ConfigurationManager>(options, std::move(providers),
		Make<DiskCacheWriter>(folder, gameVersion, logger), *logger, platform.telemetry->metrics());
	platform.configuration = manager;
	platform.endings.others.Add(manager);
	build.enabledServices.push_back(PlatformService::Configuration);
	// Comes last, so that whatever this calls back already finds the manager in
	// platform.configuration.
	manager->Initialize();
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithConfiguration(ConfigurationOptions configurationOptions) {
	// The options are moved into the bound function, since the step runs after this call has
	// returned its builder. The step supplies the PlatformBuild as the remaining argument.
	return AddStep(BuildStep::Configuration, std::bind_front(&BuildConfiguration, std::move(configurationOptions)));
}

} // namespace velmora

/*
 * Adds a build step that makes the deep link service, publishes it on the platform and starts it.
 */
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/deeplinks/DeepLinkService.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithDeepLink() {
	return AddStep(BuildStep::DeepLink, [](PlatformBuild& build) {
		const auto config = DeepLinkConfig::FromSettings();
		// An invalid configuration is no error: the step ends here, and deep links are not among
		// the enabled services.
		if (!config.IsConfigValid()) return;
		const auto service = Make<DeepLinkService>(config, build.ChildLogger(),
			Make<DeepLinks::DeepLinkApi>(build.networking()), *build.platform, std::make_shared<PlayerPrefsProvider>());
		build.platform->deepLink = service;
		build.platform->endings.deepLink = service;
		build.enabledServices.push_back(PlatformService::DeepLink);
		service->Start(*build.accountManager());
	});
}

} // namespace velmora

#pragma once

#include "platform/builder/PlatformBuildOptions.h"
#include "platform/builder/PlatformService.h"
#include "platform/builder/VelmoraPlatform.h"
#include "platform/core/AuthenticationResults.h"

namespace Velmora {

class IPlatformIdentificationInternal;
class IPlatformNetworkingInternal;

// A platform that is being built. Each step takes from it what its service needs, puts the service into the platform
// and adds it to the enabled services.
struct PlatformBuild {
	PlatformBuildOptions options;
	std::shared_ptr<AuthenticationResults> authentication;
	std::shared_ptr<VelmoraPlatform> platform;
	std::vector<PlatformService> enabledServices;

	// Core services by the interfaces that only the platform's own services get.
	std::shared_ptr<IPlatformAccountManagerInternal> accountManager() const;
	std::shared_ptr<IPlatformIdentificationInternal> identification() const;
	std::shared_ptr<IPlatformNetworkingInternal> networking() const;
	// A new logger below the platform's, whose prefix a service may set.
	std::shared_ptr<IPlatformLogger> ChildLogger() const;
};

// The services that every platform has, wired to each other, and the start of the player's authentication.
void BuildCoreServices(PlatformBuild& build);

} // namespace Velmora

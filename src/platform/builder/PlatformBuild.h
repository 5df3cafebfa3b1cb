#pragma once

#include "platform/builder/PlatformBuildOptions.h"
#include "platform/builder/PlatformService.h"
#include "platform/builder/VelmoraPlatform.h"
#include "platform/core/AuthenticationResults.h"

namespace Velmora {

// A platform that is being built. Each service takes from it what it needs, puts itself into the platform and adds
// itself to the enabled services.
struct PlatformBuild {
	PlatformBuildOptions options;
	std::shared_ptr<AuthenticationResults> authentication;
	std::shared_ptr<VelmoraPlatform> platform;
	std::vector<PlatformService> enabledServices;
};

// The services that every platform has, wired to each other, and the start of the player's authentication.
void BuildCoreServices(PlatformBuild& build);

// The services that the host asked for, in their fixed order, except those whose prerequisites are missing.
void BuildOptionalServices(PlatformBuild& build);

} // namespace Velmora

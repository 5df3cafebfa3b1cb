#pragma once

#include "velmora/platform/builder/PlatformBuildOptions.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/core/AuthenticationResults.h"
#include "velmora/platform/core/PlatformService.h"

namespace velmora {

class IPlatformIdentificationInternal;
class IPlatformNetworkingInternal;

// The state of a build in progress. Each build step takes the services that it depends on from here, stores its own in
// `platform` and adds it to enabledServices.
struct PlatformBuild {
	PlatformBuildOptions options;
	std::shared_ptr<AuthenticationResults> authentication;
	std::shared_ptr<VelmoraPlatform> platform;
	std::vector<PlatformService> enabledServices;

	// Core services by their internal interfaces, which the game does not get.
	std::shared_ptr<IPlatformAccountManagerInternal> accountManager() const;
	std::shared_ptr<IPlatformIdentificationInternal> identification() const;
	std::shared_ptr<IPlatformNetworkingInternal> networking() const;
	// A new child of the platform's logger, for the service's own prefix.
	std::shared_ptr<IPlatformLogger> ChildLogger() const;
	// Warns that a setter has no effect, since the service of another one that it needs was not built.
	void WarnOfMissing(std::string_view setter, std::string_view neededSetter) const;
};

// Creates the services that every platform has, and starts authenticating the player.
void BuildCoreServices(PlatformBuild& build);

} // namespace velmora

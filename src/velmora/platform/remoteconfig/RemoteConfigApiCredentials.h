#pragma once

#include "velmora/platform/core/options/PlatformEnvironment.h"

namespace velmora {

// Address and credentials of the older remote configuration service.
struct RemoteConfigApiCredentials {
	// Read from the section "RemoteConfig" of PlatformSettings. Alpha builds use the production service.
	static RemoteConfigApiCredentials DefaultCredentials(PlatformEnvironment environment);

	std::string endpoint;
	std::string user;
	std::string password;
};

} // namespace velmora

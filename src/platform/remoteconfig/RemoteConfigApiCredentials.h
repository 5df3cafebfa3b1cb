#pragma once

#include "platform/core/options/PlatformEnvironment.h"

namespace Velmora {

// Where the older remote configuration lives, and how to sign in there.
struct RemoteConfigApiCredentials {
	// From the section "RemoteConfig" of the platform's settings. Alpha builds use the production service.
	static RemoteConfigApiCredentials DefaultCredentials(PlatformEnvironment environment);

	std::string endpoint;
	std::string user;
	std::string password;
};

} // namespace Velmora

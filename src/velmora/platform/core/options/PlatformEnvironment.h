#pragma once

#include "velmora/base/Enum.h"

#include <string>
#include <vector>

namespace velmora {

// The service environment (deployment) that the platform connects to.
ENUM(PlatformEnvironment, Sandbox, Internal, Alpha, Development, Staging, Production);

// The environment's name in logs, paths and requests. Several environments share a name.
std::string ToLowercaseString(PlatformEnvironment environment);
std::vector<PlatformEnvironment> AvailableEnvironments();

} // namespace velmora

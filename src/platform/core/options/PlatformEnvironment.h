#pragma once

#include "base/Enum.h"

#include <string>
#include <vector>

namespace Velmora {

// Which of the maker's service stacks the platform talks to.
ENUM(PlatformEnvironment, Sandbox, Internal, Alpha, Development, Staging, Production);

// The stack's name in log lines, paths and requests; several environments share one.
std::string ToLowercaseString(PlatformEnvironment environment);
std::vector<PlatformEnvironment> AvailableEnvironments();

} // namespace Velmora

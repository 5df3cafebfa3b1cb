#pragma once

#include "velmora/platform/core/options/VelmoraPlatformOptions.h"

#include <vector>

namespace velmora {

struct RemoteConfigOptions {
	std::optional<std::string> defaultDebugConfig = {}; // a complete configuration as JSON
	std::vector<std::string> debugConfigs = {};
	std::optional<VelmoraPlatformOptions> options = {};
};

} // namespace velmora

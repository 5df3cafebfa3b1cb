#pragma once

#include "velmora/platform/core/Result.h"

#include <functional>
#include <optional>

namespace velmora {

struct ConfigurationOptions {
	std::function<void(const Result<>&)> initialized = {};
	std::optional<std::string> defaultScope = {}; // used when a fetch names no scope
	bool disableFetchOnInit = false;
	float defaultTimeoutInSeconds = 3;
};

} // namespace velmora

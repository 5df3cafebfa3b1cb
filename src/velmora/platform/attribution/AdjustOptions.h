/*
 * Holds the settings of the deprecated attribution service as plain data, with defaults that let a
 * caller fill in only what it needs.
 */
#pragma once

#include "velmora/platform/core/options/VelmoraPlatformOptions.h"

#include <functional>
#include <memory>
#include <vector>

namespace velmora {

class IAdjust;

struct PreInstallTrackerData {
	std::string manufacturer = {};
	std::string tracker = {};
};

struct AdjustOptions {
	std::string token = {}; // the app's token
	std::vector<PreInstallTrackerData> preInstallTrackers = {};
	std::optional<VelmoraPlatformOptions> options = {};
	// Empty by default; calling an empty std::function throws, so test it first.
	std::function<void(const std::shared_ptr<IAdjust>&)> initialized = {};
};

} // namespace velmora

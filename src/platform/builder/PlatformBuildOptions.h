#pragma once

#include "platform/analytics/AnalyticsOptions.h"
#include "platform/core/logging/PlatformLoggerOptions.h"
#include "platform/core/networking/PlatformNetworkingOptions.h"
#include "platform/core/options/PlatformAccountManagerOptions.h"
#include "platform/core/options/TelemetryOptions.h"
#include "platform/core/options/TrackingTransparencyOptions.h"
#include "platform/core/options/VelmoraPlatformOptions.h"

namespace Velmora {

// All that the host asked for. An optional service is built when its options are present.
struct PlatformBuildOptions {
	VelmoraPlatformOptions platform;
	TrackingTransparencyOptions trackingTransparency = {};
	std::string storagePath = {};
	PlatformLoggerOptions logger = {};
	std::optional<std::string> playerAccountId = {};
	std::optional<PlatformAccountManagerOptions> accountManager = {};
	std::optional<PlatformNetworkingOptions> networking = {};
	std::optional<TelemetryOptions> telemetry = {};

	std::optional<AnalyticsOptions> analytics = {};
};

} // namespace Velmora

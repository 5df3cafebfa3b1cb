#pragma once

#include "velmora/platform/core/logging/PlatformLoggerOptions.h"
#include "velmora/platform/core/networking/PlatformNetworkingOptions.h"
#include "velmora/platform/core/options/PlatformAccountManagerOptions.h"
#include "velmora/platform/core/options/TelemetryOptions.h"
#include "velmora/platform/core/options/TrackingTransparencyOptions.h"
#include "velmora/platform/core/options/VelmoraPlatformOptions.h"

namespace velmora {

struct ChatOptions;
struct LiveOpsOptions;
struct StoreOptions;
struct WalletOptions;

// Options of the core services. Options of an optional service are captured by its build step, unless several steps
// need them.
struct PlatformBuildOptions {
	VelmoraPlatformOptions platform;
	TrackingTransparencyOptions trackingTransparency = {};
	std::string storagePath = {};
	PlatformLoggerOptions logger = {};
	std::optional<std::string> playerAccountId = {};
	std::optional<PlatformAccountManagerOptions> accountManager = {};
	std::optional<PlatformNetworkingOptions> networking = {};
	std::optional<TelemetryOptions> telemetry = {};

	// Options that several build steps read; null when not given.
	std::string legacyAndroidHalvexAppId = {};
	std::shared_ptr<const ChatOptions> chat = {};
	std::shared_ptr<const LiveOpsOptions> liveOps = {};
	std::shared_ptr<const StoreOptions> store = {};
	std::shared_ptr<const WalletOptions> wallet = {};
};

} // namespace velmora

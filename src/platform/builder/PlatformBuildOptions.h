#pragma once

#include "platform/core/logging/PlatformLoggerOptions.h"
#include "platform/core/networking/PlatformNetworkingOptions.h"
#include "platform/core/options/PlatformAccountManagerOptions.h"
#include "platform/core/options/TelemetryOptions.h"
#include "platform/core/options/TrackingTransparencyOptions.h"
#include "platform/core/options/VelmoraPlatformOptions.h"

namespace Velmora {

struct ChatOptions;
struct LiveOpsOptions;
struct StoreOptions;
struct WalletOptions;

// What the host asked of the core. An optional service's options travel with its build step, unless other steps need
// them as well.
struct PlatformBuildOptions {
	VelmoraPlatformOptions platform;
	TrackingTransparencyOptions trackingTransparency = {};
	std::string storagePath = {};
	PlatformLoggerOptions logger = {};
	std::optional<std::string> playerAccountId = {};
	std::optional<PlatformAccountManagerOptions> accountManager = {};
	std::optional<PlatformNetworkingOptions> networking = {};
	std::optional<TelemetryOptions> telemetry = {};

	// Read by more than one step; empty when the host gave none.
	std::string legacyAndroidHalvexAppId = {};
	std::shared_ptr<const ChatOptions> chat = {};
	std::shared_ptr<const LiveOpsOptions> liveOps = {};
	std::shared_ptr<const StoreOptions> store = {};
	std::shared_ptr<const WalletOptions> wallet = {};
};

} // namespace Velmora

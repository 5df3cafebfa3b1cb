#pragma once

#include "platform/builder/PlatformBuildOptions.h"
#include "platform/core/AuthenticationResults.h"

namespace Velmora {

// The way to a platform: the host states what it wants, then builds once. Setters only store; a second call replaces
// the first, except that result handlers add up. The player's authentication starts with the build and ends after it.
class VelmoraPlatformBuilder {
public:
	explicit VelmoraPlatformBuilder(std::optional<VelmoraPlatformOptions> platformOptions);

	VelmoraPlatformBuilder& WithAccountManagerOptions(
		std::optional<PlatformAccountManagerOptions> accountManagerOptions = {});
	VelmoraPlatformBuilder& WithAuthenticationResultHandler(AuthenticationResultHandler handler);
	VelmoraPlatformBuilder& WithCustomStoragePath(std::string storagePath);
	VelmoraPlatformBuilder& WithLoggerOptions(PlatformLoggerOptions loggerOptions);
	VelmoraPlatformBuilder& WithNetworkingOptions(std::optional<PlatformNetworkingOptions> networkingOptions = {});
	VelmoraPlatformBuilder& WithPlayer(std::string accountId);
	// The public id is the account's; the others tell the platform nothing.
	VelmoraPlatformBuilder& WithPlayer(const std::string& privateId, std::string publicId, const std::string& name);
	VelmoraPlatformBuilder& WithTelemetry(TelemetryOptions telemetryOptions);
	VelmoraPlatformBuilder& WithTrackingTransparencyOptions(TrackingTransparencyOptions trackingTransparencyOptions);

	VelmoraPlatformBuilder& WithAnalytics(AnalyticsOptions analyticsOptions = {});
	VelmoraPlatformBuilder& WithAnalytics(std::string halvexAppId, AnalyticsOptions analyticsOptions = {});

	// Throws when a platform exists already or the player's id is no UUID. Nothing is left behind then.
	std::shared_ptr<IVelmoraPlatform> Build();
	static bool isAlreadyBuilt();

private:
	PlatformBuildOptions options;
	std::vector<AuthenticationResultHandler> authenticationResultHandlers;
};

} // namespace Velmora

#include "velmora/platform/builder/VelmoraPlatformBuilder.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

namespace {

constexpr std::string_view ExplicitNullability =
	"The Velmora Platform API will explicitly state when a field or parameter is nullable.";
constexpr std::string_view InitializationAborted = "Aborting Velmora Platform's initialization.";

[[noreturn]] void Refuse(const std::string& reason) {
	throw InvalidOperationException(reason + " " + std::string(InitializationAborted));
}

VelmoraPlatformOptions Checked(std::optional<VelmoraPlatformOptions> options) {
	if (!options)
		Refuse("Velmora Platform cannot be built if 'VelmoraPlatformOptions' is null. " +
			std::string(ExplicitNullability));
	if (!options->projectId)
		Refuse("Velmora Platform cannot be built if one or more of 'VelmoraPlatformOptions' fields are null. " +
			std::string(ExplicitNullability));
	if (DescribeEnum(options->environment).FindName(static_cast<std::int64_t>(options->environment)).empty())
		Refuse("Invalid 'PlatformEnvironment'.");
	return std::move(*options);
}

void CheckPlayer(const std::optional<std::string>& accountId) {
	if (!accountId) return;
	if (!IsBlank(*accountId)) Log::Information("Using custom player identifier: " + *accountId);
	// Checked before the id is stored, since a stored invalid id would make every later build fail.
	if (IsValidUUID(*accountId)) return;
	throw ArgumentException("Velmora Platform cannot be built with invalid account ID '" + *accountId +
		"'. Player account ID should have UUID format.");
}

void ReportEnabledServices(const PlatformBuild& build) {
	if (!build.platform->analytics)
		return build.platform->logger->LogWarning(
			"Analytics is null. Cannot send analytics event tracking enabled services");
	std::vector<std::string> names;
	for (const PlatformService service : build.enabledServices) {
		names.push_back(PlatformServices::ToCanonicalString(service));
	}
	build.platform->analytics->SendEvent("PlatformSDKInitialized",
		{{"enabled_services", Join(names, ";")}, {"sdk_version", build.platform->identification->platformVersion()}});
}

} // namespace

VelmoraPlatformBuilder::VelmoraPlatformBuilder(std::optional<VelmoraPlatformOptions> platformOptions)
	: options{.platform = Checked(std::move(platformOptions))} {
	const PlatformEnvironment environment = options.platform.environment;
	options.storagePath = Files::Join(Folders::Current().persistent, NameOf(environment) + "-Data");
	options.logger = PlatformLoggerOptions::DefaultOptions(environment);
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAccountManagerOptions(
	std::optional<PlatformAccountManagerOptions> accountManagerOptions) {
	options.accountManager = std::move(accountManagerOptions);
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithAuthenticationResultHandler(AuthenticationResultHandler handler) {
	authenticationResultHandlers.push_back(std::move(handler));
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithCustomStoragePath(std::string storagePath) {
	options.storagePath = std::move(storagePath);
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithLoggerOptions(PlatformLoggerOptions loggerOptions) {
	options.logger = loggerOptions;
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithNetworkingOptions(
	std::optional<PlatformNetworkingOptions> networkingOptions) {
	options.networking = networkingOptions.value_or(PlatformNetworkingOptions());
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithPlayer(std::string accountId) {
	options.playerAccountId = std::move(accountId);
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithPlayer(
	const std::string& /*privateId*/, std::string publicId, const std::string& /*name*/) {
	return WithPlayer(std::move(publicId));
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithTelemetry(TelemetryOptions telemetryOptions) {
	options.telemetry = std::move(telemetryOptions);
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithTrackingTransparencyOptions(
	TrackingTransparencyOptions trackingTransparencyOptions) {
	options.trackingTransparency = std::move(trackingTransparencyOptions);
	return *this;
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::AddStep(BuildStep step, StepFunction function) {
	steps[step] = std::move(function);
	return *this;
}

void VelmoraPlatformBuilder::BuildServices(PlatformBuild& build) const {
	const DateTime start = DateTime::UtcNow();
	BuildCoreServices(build);
	const VelmoraPlatform& platform = *build.platform;
	platform.logger->LogInfo("Building Platform instance for project " + platform.identification->projectId() + " on " +
		ToLowercaseString(platform.environment) + " environment");
	const auto buildTime = platform.telemetry->metrics().CreateHistogram(
		"velmora.platform.sdk.build_time", "the build time of the Platform SDK in milliseconds", "ms");
	for (const auto& [step, function] : steps) function(build);
	buildTime->Observe(static_cast<double>(DateTime::UtcNow().unixMilliseconds() - start.unixMilliseconds()));
	platform.logger->LogInfo("Finished building Platform instance");
	ReportEnabledServices(build);
}

bool VelmoraPlatformBuilder::isAlreadyBuilt() { return VelmoraPlatform::current() != nullptr; }

std::shared_ptr<IVelmoraPlatform> VelmoraPlatformBuilder::Build() {
	if (isAlreadyBuilt()) Refuse("The Velmora Platform SDK can only be initialized once.");
	CheckPlayer(options.playerAccountId);
	PlatformBuild build{options, Make<AuthenticationResults>(), nullptr, {}};
	for (const AuthenticationResultHandler& handler : authenticationResultHandlers) build.authentication->Add(handler);
	try {
		BuildServices(build);
	} catch (...) {
		// The caller gets no platform that it could dispose, and as long as this one exists, no other can be built.
		if (build.platform) build.platform->Dispose();
		throw;
	}
	return build.platform;
}

} // namespace velmora

#include "velmora/platform/analytics/HalvexAnalyticsLogger.h"

#include "velmora/engine/phone/AnalyticsSender.h"
#include "velmora/platform/core/DateExtensions.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

constexpr const char* ApplicationIdPrefix = "android-";

HalvexAnalyticsLogger::HalvexAnalyticsLogger(const IPlatformIdentification& identification,
	IPlatformTelemetry& telemetry, const std::string& applicationId, bool isDebugBuild,
	const std::string& legacyApplicationId)
	: backEnd(IAnalyticsSender::CurrentShared()) {
	const auto histogram = telemetry.metrics().CreateHistogram("velmora.platform.sdk.analytics.session_duration");
	const InstallInfo firstInstall = identification.firstInstall();
	backEnd->Start({
		.isDebugBuild = isDebugBuild,
		.applicationId = (applicationId.starts_with(ApplicationIdPrefix) ? "" : ApplicationIdPrefix) + applicationId,
		.accountId = identification.player()->accountId(),
		.deviceId = identification.deviceId(),
		.installId = identification.currentInstall().gameInstallId,
		.firstInstallDate = ToISO8601String(firstInstall.gameInstallDate()),
		.gameVersion = firstInstall.gameVersion,
		.gameBuildNumber = firstInstall.gameBuildNumber,
		.isReinstall = identification.isReinstall(),
		.legacyApplicationId = legacyApplicationId,
	});
	sessionLengths = backEnd->sessionClosed().Bind(
		[histogram](double milliseconds) { histogram->Observe(milliseconds); });
}

void HalvexAnalyticsLogger::LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool oneTime) {
	std::vector<AnalyticsParameter> pairs;
	pairs.reserve(parameters.size());
	for (const auto& [key, value] : parameters) pairs.push_back({key, value});
	backEnd->Send(eventId, std::move(pairs), oneTime);
}

void HalvexAnalyticsLogger::SetHeaderModifier(const std::string& key, const std::string& value) {
	backEnd->SetHeader(key, value);
}

void HalvexAnalyticsLogger::TriggerAllEventsUpload() { backEnd->UploadNow(); }

} // namespace velmora

#include "velmora/platform/analytics/Analytics.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/analytics/HalvexAnalyticsLogger.h"
#include "velmora/platform/analytics/ProtobufHalvexParser.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/ITrackingTransparency.h"

#include <algorithm>

namespace velmora {

// Identifiers that hold the account id and cannot be set by callers.
constexpr const char* ReservedIdentifierKeys[] = {"QJXAccountId", "VQZPlayerId"};

Analytics::Analytics(const AnalyticsOptions& options, IPlatformIdentification& identification,
	std::shared_ptr<ITrackingTransparency> trackingTransparency, IPlatformTelemetry& telemetry,
	const std::shared_ptr<IPlatformLogger>& logger)
	: logger(logger->WithPrefix(PlatformServices::LogPrefix(PlatformService::Analytics))),
	  trackingTransparency(std::move(trackingTransparency)),
	  halvex(
		  std::make_shared<HalvexAnalyticsLogger>(identification, telemetry, ApplicationIdOf(options, identification),
			  /*isDebugBuild=*/false, options.legacyAndroidHalvexAppId)) {
	AddLogger(halvex);
	for (const auto& each : options.loggers) AddLogger(each);
	SetReservedIdentifiers(identification.player());
	disposables.Add({identification.playerUpdated().Bind(this, &Analytics::SetReservedIdentifiers), halvex});
}

void Analytics::Dispose() {
	TriggerAllEventsUpload();
	disposables.Dispose();
}

std::string Analytics::ApplicationIdOf(
	const AnalyticsOptions& options, const IPlatformIdentification& identification) const {
	if (options.halvexAppId.empty()) return identification.projectId();
	logger->LogWarning("Use of HalvexAppId detected. You should only use this if your game has a legacy HalvexAppId.");
	return options.halvexAppId;
}

void Analytics::SendEvent(const std::string& eventId, const Parameters& parameters, bool oneTime) {
	// Iterates over a copy, since a logger may add or remove loggers.
	std::vector<std::shared_ptr<IAnalyticsLogger>> receivers;
	for (const auto& each : loggers) receivers.push_back(each);
	for (const auto& each : receivers) each->LogEvent(eventId, parameters, oneTime);
}

void Analytics::SendEvent(const google::protobuf::Message& message, bool oneTime) {
	SendEvent(ProtobufHalvexParser::GetProtoName(message), ProtobufHalvexParser::ToStringMap(message), oneTime);
}

void Analytics::SetIdentifier(const std::string& key, const std::string& value) {
	if (std::ranges::count(ReservedIdentifierKeys, key) > 0) return;
	logger->LogDebug("Setting header identifier: (key: {0}, value: {1})", {}, {key, value});
	if (IsBlank(key)) return logger->LogDebug("Empty header identifier detected, skipping (value: '{0}')", {}, {value});
	halvex->SetHeaderModifier(key, value);
}

void Analytics::SetReservedIdentifiers(const std::shared_ptr<IPlatformPlayer>& player) {
	for (const char* key : ReservedIdentifierKeys) halvex->SetHeaderModifier(key, player->accountId());
}

void Analytics::AddLogger(std::shared_ptr<IAnalyticsLogger> loggerInstance) { loggers.Add(loggerInstance); }

void Analytics::RemoveLogger(const std::shared_ptr<IAnalyticsLogger>& loggerInstance) {
	loggers.Remove(loggerInstance);
}

void Analytics::TriggerAllEventsUpload() { halvex->TriggerAllEventsUpload(); }

void Analytics::AddTrackingConsentListener(std::function<void(bool)> consentBlock) {
	disposables.Add(trackingTransparency->onStatusResolved().Bind([consentBlock](TrackingTransparencyStatus status) {
		consentBlock(status == TrackingTransparencyStatus::Granted);
	}));
}

} // namespace velmora

/*
 * Exports the metrics at intervals, and at once when the app enters the background or the service
 * is disposed. CollectChanged takes the values out of the instruments, and Export sends them and
 * publishes them through onFlush_. Collected values exist nowhere else, so they have to reach
 * Export. Start launches the flush loop and binds the app events; the background cancels the loop,
 * and Resume launches a new one.
 */
#include "velmora/platform/telemetry/PlatformTelemetry.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformApplicationEvents.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/GameMetrics.h"
#include "velmora/platform/telemetry/TelemetryBinding.h"

namespace velmora {

using namespace Telemetry;

namespace {

// Instruments start out dirty, so one that was created but never used is exported once, without
// data points.
PlatformTelemetry::Metrics CollectChanged(const PlatformMetrics::Instruments& instruments) {
	PlatformTelemetry::Metrics changed;
	for (const auto& instrument : instruments) {
		if (instrument->TakeDirty()) changed.push_back(instrument->GetOpenTelemetryMetric());
	}
	return changed;
}

std::string TagsText(const MetricTags& tags) {
	std::vector<std::string> pairs;
	for (const auto& [key, value] : tags) pairs.push_back(key + ": " + value);
	return Join(pairs, ", ");
}

} // namespace

// Members are initialized in the order of their declaration, so options_ has to be declared before
// internalMetrics, which reads the additional tags from it. The parameter is already moved from.
PlatformTelemetry::PlatformTelemetry(TelemetryOptions options, const IPlatformIdentification& identification,
	std::shared_ptr<IPlatformNetworking> networking, const std::shared_ptr<IPlatformLogger>& logger,
	PlatformType platformType, double sampleSubject)
	: options_(std::move(options)),
	  logger(logger->WithPrefix(PlatformServices::LogPrefix(PlatformService::Telemetry))),
	  sampleSubject(sampleSubject),
	  internalMetrics(std::make_shared<PlatformMetrics>(
		  identification, logger, platformType, identification.environment(), options_.additionalGlobalTags)),
	  serviceClient(std::move(networking)),
	  metricsResource{{{"service.name", {identification.tenantId()}}}} {
	logger->LogDebug("sampling rate: {0}, flush interval: {1}, additional global tags: [{2}]", {},
		{options_.samplingRate(), options_.flushInterval, TagsText(options_.additionalGlobalTags)});
	// The rate stays the same. The call publishes whether telemetry is enabled.
	UpdateSamplingRate(options_.samplingRate());
}

void PlatformTelemetry::Start(IPlatformApplicationEvents& applicationObserver) {
	RunFlushLoop(flushLoop.token()).Forget();
	disposables.Add({applicationObserver.applicationEnteredBackground().Bind(
						 this, &PlatformTelemetry::OnApplicationEnteredBackground),
		applicationObserver.applicationEnteredForeground().Bind(this, &PlatformTelemetry::Resume)});
	binding = std::make_shared<TelemetryBinding>(internalMetrics, logger);
	ITelemetrySource::Current().SetObserver(binding);
}

void PlatformTelemetry::Dispose() {
	// Unbinding comes first, so that no foreground event can restart the loop after it is
	// cancelled. The last step sends what the instruments still hold.
	disposables.Dispose();
	flushLoop.Cancel();
	binding = nullptr;
	ExportNow();
}

void PlatformTelemetry::UpdateSamplingRate(double samplingRate) {
	options_.SetSamplingRate(samplingRate);
	if (isEnabled()) logger->LogInfo("User was sampled, telemetry enabled.");
	onUpdateSamplingRate_.Set(isEnabled());
}

Task<> PlatformTelemetry::RunFlushLoop(CancellationToken cancellation) {
	while (!cancellation.isCancelled()) {
		// In unscaled time. Waits for at least one frame.
		double secondsLeft = options_.flushInterval / 1000.0;
		// The predicate itself counts down, so it relies on being evaluated once per frame. For
		// 1000 ms it starts at 1.0, and four frames of 0.25 seconds end the wait. The interval is
		// read again in each round.
		co_await WaitUntil([&secondsLeft] { return (secondsLeft -= Clock().unscaledFrameTime) <= 0; }, cancellation);
		// The loop keeps running while disabled, so a raised sampling rate needs no restart. Until
		// then, values accumulate in the instruments.
		if (!isEnabled()) continue;
		// Must not be cancelled by a pause, since collecting removes the values from the instruments.
		Export(co_await RunOnPool(std::bind_front(&CollectChanged, internalMetrics->GetInstrumentList())));
	}
}

void PlatformTelemetry::Export(Metrics changed) {
	// Without changes, there is neither a request nor a notification.
	if (changed.empty()) return;
	logger->LogInfo("Flushing metrics");
	// Has to precede the next line, which moves the metrics away. The request gets a copy.
	serviceClient.SendFlush({{ResourceMetric{metricsResource, {ScopeMetric{changed}}}}});
	onFlush_.Set(std::make_shared<const Metrics>(std::move(changed)));
}

void PlatformTelemetry::ExportNow() {
	// Collects on the calling thread, so the metrics are handed to the service client before this
	// returns, without waiting for another frame.
	if (isEnabled()) Export(CollectChanged(internalMetrics->GetInstrumentList()));
}

void PlatformTelemetry::OnApplicationEnteredBackground() {
	// The session has to end before ExportNow, so that its duration is part of this export.
	GameMetrics::Instance().EndTrackingSessionTime();
	GameMetrics::Instance().UnregisterCallbacks();
	flushLoop.Cancel();
	ExportNow();
}

void PlatformTelemetry::Resume() {
	// The check prevents a second loop when the app enters the foreground while one is still
	// running. A cancelled token cannot be used again, so the new loop gets a fresh one.
	if (flushLoop.isCancelled()) RunFlushLoop(flushLoop.Replace()).Forget();
	GameMetrics::Instance().UpdatePlatformManagedMetrics();
}

} // namespace velmora

#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/options/TelemetryOptions.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"
#include "velmora/platform/telemetry/PlatformMetrics.h"
#include "velmora/platform/telemetry/TelemetryServiceClient.h"

namespace velmora {

class IPlatformApplicationEvents;
class ITelemetryObserver;

// Owns the telemetry instruments and exports them. At the start, a random number decides whether this session is
// sampled. Sampled sessions export all changed instruments at regular intervals on a worker, and once more when the app
// enters the background or quits, and when the platform is disposed. By default no session is sampled: values are
// recorded, but not sent.
class PlatformTelemetry : public Owned, public IPlatformTelemetry, public IDisposable {
public:
	using Metrics = std::vector<Telemetry::Metric>;

	// sampleSubject is the random number for this session, from 0 to below 1.
	PlatformTelemetry(TelemetryOptions options, const IPlatformIdentification& identification,
		std::shared_ptr<IPlatformNetworking> networking, const std::shared_ptr<IPlatformLogger>& logger,
		PlatformType platformType, double sampleSubject);
	// Starts the export loop. It pauses while the app is in the background.
	void Start(IPlatformApplicationEvents& applicationObserver);
	void Dispose() override;

	IPlatformMetrics& metrics() override { return *internalMetrics; }
	TelemetryOptions& options() override { return options_; }
	void UpdateSamplingRate(double samplingRate) override;

	bool isEnabled() const { return sampleSubject < options_.samplingRate(); }
	IEventBinder<std::shared_ptr<const Metrics>>& onFlush() { return onFlush_; }
	IEventBinder<bool>& onUpdateSamplingRate() { return onUpdateSamplingRate_; }

private:
	Task<> RunFlushLoop(CancellationToken cancellation);
	void Export(Metrics changed);
	// Synchronous, since there may be no further frame.
	void ExportNow();
	void OnApplicationEnteredBackground();
	void Resume();

	TelemetryOptions options_;
	const std::shared_ptr<IPlatformLogger> logger;
	const double sampleSubject;
	const std::shared_ptr<Telemetry::PlatformMetrics> internalMetrics;
	const Telemetry::TelemetryServiceClient serviceClient;
	const Telemetry::Resource metricsResource;
	std::shared_ptr<ITelemetryObserver> binding;
	CancellationSource flushLoop; // cancelled while paused
	BindableEvent<std::shared_ptr<const Metrics>> onFlush_;
	BindableEvent<bool> onUpdateSamplingRate_{true};
	Disposables disposables;
};

} // namespace velmora

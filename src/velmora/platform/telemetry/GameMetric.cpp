#include "velmora/platform/telemetry/GameMetric.h"

#include "velmora/base/Exception.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

namespace {

IPlatformMetrics& MetricsOf(IPlatformTelemetry* telemetry) {
	if (!telemetry) throw ArgumentException("telemetry is missing");
	return telemetry->metrics();
}

} // namespace

void GameMetric::StartTracking(std::shared_ptr<MetricTags> tags) {
	if (tracking) throw InvalidOperationException("Metric " + name + " has already started tracking");
	tracking.emplace();
	temporaryTags = std::move(tags);
}

void GameMetric::EndTracking(IPlatformTelemetry* telemetry, MetricTags tags) {
	if (!tracking) throw InvalidOperationException("Metric " + name + " has not started tracking");
	if (const auto startTags = std::exchange(temporaryTags, nullptr)) {
		for (const auto& [key, value] : *startTags) tags.TryAdd(key, value);
		startTags->Clear();
	}
	RecordDuration(telemetry, MillisecondsOf(*std::exchange(tracking, std::nullopt)), tags);
}

void GameMetric::RecordDuration(IPlatformTelemetry* telemetry, std::int64_t milliseconds, const MetricTags& tags) {
	if (!histogram) histogram = MetricsOf(telemetry).CreateHistogram(BaseName + ("." + name), "", "ms");
	histogram->Observe(static_cast<double>(milliseconds), tags);
	collectedOnce_ = true;
}

void GameMetric::Increment(IPlatformTelemetry* telemetry, const MetricTags& tags) {
	if (!counter) counter = MetricsOf(telemetry).CreateCounter(BaseName + ("." + name));
	counter->Add(1, tags);
	collectedOnce_ = true;
}

void GameMetric::Reset() {
	histogram = nullptr;
	counter = nullptr;
	tracking.reset();
}

} // namespace velmora

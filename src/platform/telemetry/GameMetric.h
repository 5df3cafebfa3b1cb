#pragma once

#include "platform/telemetry/IPlatformMetrics.h"

namespace Velmora {

class IPlatformTelemetry;

// One duration or count of the game, whose instrument is created with its first value. Failures are thrown, a missing
// telemetry among them.
class GameMetric {
public:
	static constexpr const char* BaseName = "velmora.game";

	explicit GameMetric(std::string name) : name(std::move(name)) {}

	// The tags are the caller's own map, which may grow until the end and is emptied then.
	void StartTracking(std::shared_ptr<MetricTags> tags);
	// These tags win over those of the start.
	void EndTracking(IPlatformTelemetry* telemetry, MetricTags tags);
	void RecordDuration(IPlatformTelemetry* telemetry, std::int64_t milliseconds, const MetricTags& tags = {});
	void Increment(IPlatformTelemetry* telemetry, const MetricTags& tags);

	bool collectedOnce() const { return collectedOnce_; }
	// Drops the instruments and a pending start.
	void Reset();

private:
	std::string name;
	std::shared_ptr<IHistogram> histogram;
	std::shared_ptr<ICounter> counter;
	std::int64_t trackStartTime = 0; // Unix milliseconds; 0: not tracking
	std::shared_ptr<MetricTags> temporaryTags;
	bool collectedOnce_ = false;
};

} // namespace Velmora

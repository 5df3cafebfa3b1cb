#pragma once

#include "velmora/base/time/SystemClock.h"
#include "velmora/platform/telemetry/IPlatformMetrics.h"

namespace velmora {

class IPlatformTelemetry;

inline std::int64_t MillisecondsOf(const Stopwatch& time) { return static_cast<std::int64_t>(1000 * time.seconds()); }

// A duration or counter of the game. Its telemetry instrument is created when the first value is recorded. Failures are
// thrown, including missing telemetry.
class GameMetric {
public:
	static constexpr const char* BaseName = "velmora.game";

	explicit GameMetric(std::string name) : name(std::move(name)) {}

	// `tags` is shared with the caller, who can add entries until EndTracking, which clears it.
	void StartTracking(std::shared_ptr<MetricTags> tags);
	// These tags override those passed to StartTracking.
	void EndTracking(IPlatformTelemetry* telemetry, MetricTags tags);
	void RecordDuration(IPlatformTelemetry* telemetry, std::int64_t milliseconds, const MetricTags& tags = {});
	void Increment(IPlatformTelemetry* telemetry, const MetricTags& tags);

	bool collectedOnce() const { return collectedOnce_; }
	// Releases the instruments and cancels a running measurement.
	void Reset();

private:
	std::string name;
	std::shared_ptr<IHistogram> histogram;
	std::shared_ptr<ICounter> counter;
	std::optional<Stopwatch> tracking;
	std::shared_ptr<MetricTags> temporaryTags;
	bool collectedOnce_ = false;
};

} // namespace velmora

#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <cstdint>
#include <string>

namespace velmora {

struct GameMetricsOptions {
	bool enabled = false;
};

// Whether and how often the SDK exports metrics about itself.
class TelemetryOptions {
public:
	std::int32_t flushInterval = 10000; // milliseconds between two exports
	OrderedMap<std::string, std::string> additionalGlobalTags; // added to every metric
	GameMetricsOptions gameMetrics;

	// The share of sessions that export metrics, from 0 to 1. Any other value turns the export off.
	double samplingRate() const { return samplingRate_; }
	void SetSamplingRate(double rate) { samplingRate_ = rate >= 0 && rate <= 1 ? rate : 0; }

private:
	double samplingRate_ = 0;
};

} // namespace velmora

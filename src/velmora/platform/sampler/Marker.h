#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/platform/sampler/NimbelLogger.h"

namespace velmora::Sampler {

// The statistics of a named part of the session, one set per logger.
class Marker {
public:
	struct Metric {
		const NimbelLogger* logger;
		std::unique_ptr<INimbelStats> stats;
	};

	// Ignores the next values, to exclude a warm-up phase. Counts the values of all loggers, not frames.
	void SetWarmUp(std::int32_t discardedValues) { warmUpCounter = discardedValues; }
	void ProcessValue(const NimbelLogger& logger, float logValue);
	void ClearData();

	// In the order of their first values.
	const std::vector<Metric>& metricsByLogger() const { return metrics; }

private:
	INimbelStats& StatsOf(const NimbelLogger& logger);

	std::vector<Metric> metrics;
	std::int32_t warmUpCounter = 0;
};

// By name, in the order in which they were first started.
using Markers = OrderedMap<std::string, Marker>;

} // namespace velmora::Sampler

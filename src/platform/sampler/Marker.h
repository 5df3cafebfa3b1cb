#pragma once

#include "base/collections/OrderedMap.h"
#include "platform/sampler/NimbelLogger.h"

namespace Velmora::Sampler {

// The statistics of one named stretch of play, for each logger that has given it a value.
class Marker {
public:
	struct Metric {
		const NimbelLogger* logger;
		std::unique_ptr<INimbelStats> stats;
	};

	// Drops the next values. It counts those of all loggers together, not frames.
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

// By name, in the order of their first start.
using Markers = OrderedMap<std::string, Marker>;

} // namespace Velmora::Sampler

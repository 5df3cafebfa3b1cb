/*
 * Routes each finite value to the statistics of its logger, which are created on the logger's
 * first value after the warm-up.
 */
#include "velmora/platform/sampler/Marker.h"

#include <cmath>

namespace velmora::Sampler {

void Marker::ProcessValue(const NimbelLogger& logger, float logValue) {
	if (!std::isfinite(logValue)) return;
	// With a warm-up of 10 and five loggers that all have readings, two frames are dropped.
	if (warmUpCounter > 0)
		--warmUpCounter;
	else
		StatsOf(logger).AddMeasurement(logValue);
}

void Marker::ClearData() {
	for (const Metric& metric : metrics) metric.stats->ClearData();
}

INimbelStats& Marker::StatsOf(const NimbelLogger& logger) {
	for (const Metric& metric : metrics) {
		// Loggers are told apart by address, so they must not move.
		if (metric.logger == &logger) return *metric.stats;
	}
	metrics.push_back({&logger, logger.createStats()});
	return *metrics.back().stats;
}

} // namespace velmora::Sampler

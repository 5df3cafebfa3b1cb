/*
 * Defines how each kind of instrument folds a value into the data point of its tags, and which
 * field of the metric its points fill at export. The folding runs inside Record, under the lock of
 * the data points. TakeDataPoints empties the store, so the next value starts a new point.
 */
#include "velmora/platform/telemetry/Instruments.h"

#include <algorithm>

namespace velmora::Telemetry {

void DeltaAggregationCounter::Add(std::int32_t amount, const MetricTags& tags) {
	// The field is a 32-bit integer despite its name and starts at 0, so adding 2 and 3 exports 5.
	Record(tags, [amount](NumberDataPoint& point) { point.asDouble += amount; });
}

Metric DeltaAggregationCounter::GetOpenTelemetryMetric() {
	Metric metric = NewMetric();
	metric.sum = Sum{TakeDataPoints()};
	return metric;
}

void DeltaAggregationGauge::Set(std::int32_t value, const MetricTags& tags) {
	Record(tags, [value](NumberDataPoint& point) { point.asDouble = value; });
}

Metric DeltaAggregationGauge::GetOpenTelemetryMetric() {
	Metric metric = NewMetric();
	metric.gauge = TakeDataPoints();
	return metric;
}

DeltaAggregationHistogram::DeltaAggregationHistogram(InstrumentInfo info, std::vector<double> explicitBounds)
	: InstrumentOf(std::move(info)), explicitBounds(std::move(explicitBounds)) {
	// The search in Observe needs ascending bounds. The member must be named explicitly, since the
	// parameter of the same name was moved from.
	std::ranges::sort(this->explicitBounds);
}

void DeltaAggregationHistogram::Observe(double value, const MetricTags& tags) {
	// With bounds 10 and 20, the value 10 gives bucket 0, 15 gives 1, and 25 gives 2, the last
	// bucket, which has no upper bound. No lock is needed, since the bounds stay fixed after
	// construction.
	const auto bucket = std::ranges::lower_bound(explicitBounds, value) - explicitBounds.begin();
	Record(tags, [&](HistogramDataPoint& point) {
		// Empty counts mark a new point, since an initialized one has at least one bucket. Its
		// minimum and maximum start at the value, because a start at 0 would remain the minimum of
		// positive values.
		if (point.bucketCounts.empty()) {
			point.min = point.max = value;
			point.explicitBounds = explicitBounds;
			point.bucketCounts.resize(explicitBounds.size() + 1);
		}
		++point.count;
		++point.bucketCounts[bucket];
		point.sum += value;
		point.min = std::min(point.min, value);
		point.max = std::max(point.max, value);
	});
}

Metric DeltaAggregationHistogram::GetOpenTelemetryMetric() {
	Metric metric = NewMetric();
	metric.histogram = TakeDataPoints();
	return metric;
}

} // namespace velmora::Telemetry

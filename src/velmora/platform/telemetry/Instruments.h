#pragma once

#include "velmora/platform/telemetry/InstrumentBase.h"

namespace velmora::Telemetry {

// Adds up its increments.
class DeltaAggregationCounter : public InstrumentOf<NumberDataPoint>, public ICounter {
public:
	static constexpr const char* TypeName = "DeltaAggregationCounter";
	using InstrumentOf::InstrumentOf;

	void Add(std::int32_t amount, const MetricTags& tags) override;
	Metric GetOpenTelemetryMetric() override;
};

// Stores only the last value.
class DeltaAggregationGauge : public InstrumentOf<NumberDataPoint>, public IGauge {
public:
	static constexpr const char* TypeName = "DeltaAggregationGauge";
	using InstrumentOf::InstrumentOf;

	void Set(std::int32_t value, const MetricTags& tags) override;
	Metric GetOpenTelemetryMetric() override;
};

// A histogram with explicit bucket boundaries. A value equal to a boundary belongs to the lower bucket.
class DeltaAggregationHistogram : public InstrumentOf<HistogramDataPoint>, public IHistogram {
public:
	static constexpr const char* TypeName = "DeltaAggregationHistogram";
	DeltaAggregationHistogram(InstrumentInfo info, std::vector<double> explicitBounds);

	void Observe(double value, const MetricTags& tags) override;
	Metric GetOpenTelemetryMetric() override;

private:
	std::vector<double> explicitBounds; // in ascending order
};

} // namespace velmora::Telemetry

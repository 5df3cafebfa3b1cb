#pragma once

#include "velmora/base/records/Members.h"

#include <optional>

// The exported metrics in OTLP/HTTP JSON, the format of OpenTelemetry, with the deviations that our collector expects:
// timestamps and "asDouble" are JSON integers, and scopes have no name.
namespace velmora::Telemetry {

enum AggregationTemporality : std::int32_t { Unspecified, Delta, Cumulative };

struct Attribute {
	struct Value {
		std::string stringValue;
		void List(Members& m) { m("stringValue", stringValue); }
	};

	std::string key;
	Value value;

	void List(Members& m) { m("key", key)("value", value); }
};

// The values recorded for one set of tags. Times are nanoseconds since the Unix epoch.
struct DataPoint {
	std::vector<Attribute> attributes;
	std::int64_t startTimeUnixNano = 0; // when the instrument was created
	std::int64_t timeUnixNano = 0; // when the last value was recorded

	void List(Members& m) {
		m("attributes", attributes)("startTimeUnixNano", startTimeUnixNano)("timeUnixNano", timeUnixNano);
	}
};

struct NumberDataPoint : DataPoint {
	std::int32_t asDouble = 0;

	void List(Members& m) {
		m("asDouble", asDouble);
		DataPoint::List(m);
	}
};

struct HistogramDataPoint : DataPoint {
	std::int32_t flags = 1;
	double sum = 0;
	std::int32_t count = 0;
	double min = 0;
	double max = 0;
	std::vector<double> explicitBounds;
	std::vector<std::int32_t> bucketCounts; // one more than explicitBounds

	void List(Members& m) {
		m("flags", flags);
		DataPoint::List(m);
		m("sum", sum)("count", count)("min", min)("max", max);
		m("explicitBounds", explicitBounds)("bucketCounts", bucketCounts);
	}
};

template<class Point>
struct Aggregation {
	std::vector<Point> dataPoints;
	std::int32_t aggregationTemporality = Delta;

	void List(Members& m) { m("aggregationTemporality", aggregationTemporality)("dataPoints", dataPoints); }
};

using Gauge = Aggregation<NumberDataPoint>;
using Histogram = Aggregation<HistogramDataPoint>;

struct Sum : Aggregation<NumberDataPoint> {
	bool isMonotonic = true;

	void List(Members& m) {
		Aggregation::List(m);
		m("isMonotonic", isMonotonic);
	}
};

// The exported data of an instrument. Exactly one of sum, gauge and histogram is set.
struct Metric {
	std::string description;
	std::string name;
	std::string unit;
	std::optional<Sum> sum = {};
	std::optional<Gauge> gauge = {};
	std::optional<Histogram> histogram = {};

	void List(Members& m) {
		m("description", description)("name", name)("unit", unit);
		m("sum", sum).OmitEmpty()("gauge", gauge).OmitEmpty()("histogram", histogram).OmitEmpty();
	}
};

struct ScopeMetric {
	std::vector<Metric> metrics;

	void List(Members& m) { m("metrics", metrics); }
};

struct Resource {
	std::vector<Attribute> attributes;
	std::int32_t droppedAttributesCount = 0;

	void List(Members& m) { m("attributes", attributes)("droppedAttributesCount", droppedAttributesCount); }
};

struct ResourceMetric {
	Resource resource;
	std::vector<ScopeMetric> scopeMetrics;

	void List(Members& m) { m("resource", resource)("scopeMetrics", scopeMetrics); }
};

struct TelemetryServiceRequestBody {
	std::vector<ResourceMetric> resourceMetrics;

	void List(Members& m) { m("resourceMetrics", resourceMetrics); }
};

} // namespace velmora::Telemetry

#pragma once

#include "velmora/platform/telemetry/IPlatformMetrics.h"
#include "velmora/platform/telemetry/MetricRecords.h"

#include <atomic>
#include <mutex>

namespace velmora::Telemetry {

// The properties of an instrument, assigned by the registry.
struct InstrumentInfo {
	std::string name; // the exported name
	std::string description;
	std::string unit;
	MetricTags tags; // global tags, followed by those passed at its creation
};

// The base of counters, gauges and histograms. Each export removes the data points, so that they contain only values
// recorded since the previous export (delta temporality). Thread-safe.
class InstrumentBase {
public:
	explicit InstrumentBase(InstrumentInfo info) : info(std::move(info)) {}
	virtual ~InstrumentBase() = default;

	const std::string& name() const { return info.name; }
	// Returns whether the instrument is new or was changed since the last call, and resets this flag. Call it before
	// exporting, so that a value recorded in between is exported next time.
	bool TakeDirty() { return isDirty.exchange(false); }
	virtual Metric GetOpenTelemetryMetric() = 0;

protected:
	static std::int64_t UtcNowInNanoSeconds();
	// The key of a data point. Depends on the order of the tags; nothing is escaped.
	static std::string SerializeDictionary(const MetricTags& tags);
	// Throws ArgumentException when a tag conflicts with one of the instrument's own tags.
	DataPoint NewDataPoint(const MetricTags& tags) const;
	Metric NewMetric() const { return {info.description, info.name, info.unit}; }

	std::atomic<bool> isDirty = true;

private:
	const InstrumentInfo info;
	const std::int64_t startTime = UtcNowInNanoSeconds();
};

// Stores one data point for each distinct set of tags.
template<class Point>
class InstrumentOf : public InstrumentBase {
public:
	using InstrumentBase::InstrumentBase;

protected:
	template<class Update>
	void Record(const MetricTags& tags, Update update) {
		const std::string key = SerializeDictionary(tags);
		const std::lock_guard lock(dataPointsLock);
		if (!dataPoints.Contains(key)) {
			Point point;
			static_cast<DataPoint&>(point) = NewDataPoint(tags);
			dataPoints.Set(key, std::move(point));
		}
		Point& point = dataPoints.At(key);
		update(point);
		point.timeUnixNano = UtcNowInNanoSeconds();
		isDirty = true;
	}

	Aggregation<Point> TakeDataPoints() {
		const std::lock_guard lock(dataPointsLock);
		Aggregation<Point> taken;
		for (auto& [key, point] : dataPoints) taken.dataPoints.push_back(std::move(point));
		dataPoints.Clear();
		return taken;
	}

private:
	std::mutex dataPointsLock;
	OrderedMap<std::string, Point> dataPoints;
};

} // namespace velmora::Telemetry

#pragma once

#include "platform/telemetry/IPlatformMetrics.h"
#include "platform/telemetry/MetricRecords.h"

#include <atomic>
#include <mutex>

namespace Velmora::Telemetry {

// What the registry decides about an instrument.
struct InstrumentInfo {
	std::string name; // as exported
	std::string description;
	std::string unit;
	MetricTags tags; // the global ones, then those of its creation
};

// A counter, gauge or histogram as the exporter sees it. An export takes the data points along, so each one carries
// only what was recorded since the last: delta temporality. Any thread may record and export.
class InstrumentBase {
public:
	explicit InstrumentBase(InstrumentInfo info) : info(std::move(info)) {}
	virtual ~InstrumentBase() = default;

	const std::string& name() const { return info.name; }
	// Whether it is new or has recorded since the last call. Ask before exporting: a recording between the two then
	// marks it again and is not left behind.
	bool TakeDirty() { return isDirty.exchange(false); }
	virtual Metric GetOpenTelemetryMetric() = 0;

protected:
	static std::int64_t UtcNowInNanoSeconds();
	// The key of a data point. Nothing is escaped, and the order of the tags counts.
	static std::string SerializeDictionary(const MetricTags& tags);
	// Throws ArgumentException when a tag contradicts one of the instrument's own.
	DataPoint NewDataPoint(const MetricTags& tags) const;
	Metric NewMetric() const { return {info.description, info.name, info.unit}; }

	std::atomic<bool> isDirty = true;

private:
	const InstrumentInfo info;
	const std::int64_t startTime = UtcNowInNanoSeconds();
};

// Keeps one data point for each set of tags.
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

} // namespace Velmora::Telemetry

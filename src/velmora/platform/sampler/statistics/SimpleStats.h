#pragma once

#include "velmora/platform/sampler/statistics/INimbelStats.h"
#include "velmora/platform/sampler/statistics/RunningValues.h"

namespace velmora::Sampler {

// Calculates average, minimum and maximum. The derived classes report different parts of them.
class SimpleStats : public INimbelStats {
public:
	void AddMeasurement(float measurement) override {
		average.Add(measurement);
		range.Add(measurement);
	}
	std::int32_t GetSampleAmount() const override { return average.count; }
	void ClearData() override {
		average = {};
		range = {};
	}

protected:
	RunningAverage average;
	RunningRange range;
};

class DefaultStats : public SimpleStats {
public:
	void PopulateStats(std::vector<NimbelStat>& stats) const override {
		stats.insert(stats.end(), {{"Avg", average.value}, {"Min", range.min}, {"Max", range.max}});
	}
};

class AverageStats : public SimpleStats {
public:
	void PopulateStats(std::vector<NimbelStat>& stats) const override { stats.push_back({"Avg", average.value}); }
};

// For cumulative values: reports the difference between maximum and minimum, which dashboards expect under the name
// "Max".
class DeltaStats : public SimpleStats {
public:
	void PopulateStats(std::vector<NimbelStat>& stats) const override {
		stats.push_back({"Max", average.count == 0 ? 0 : range.max - range.min});
	}
};

} // namespace velmora::Sampler

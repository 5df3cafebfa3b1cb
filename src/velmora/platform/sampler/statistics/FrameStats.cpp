#include "velmora/platform/sampler/statistics/FrameStats.h"

#include <cmath>

namespace velmora::Sampler {

constexpr float StabilityAcceptance = 0.1f;

void FrameStats::AddMeasurement(float measurement) {
	histogram.AddValue(measurement);
	range.Add(measurement);

	const float target = Target();
	const float clamped = higherIsBetter ? std::min(target, measurement) : std::max(target, measurement);
	if (histogram.sampleCount() > 1) variability.Add(std::abs(clamped - last));
	absoluteError.Add(std::abs(target - clamped));
	last = clamped;
}

void FrameStats::ClearData() {
	histogram.ClearData();
	range = {};
	absoluteError = {};
	variability = {};
}

void FrameStats::PopulateStats(std::vector<NimbelStat>& stats) const {
	const Quartiles quartiles = histogram.CalculateQuartiles();
	stats.insert(stats.end(),
		{{"Min", range.min}, {"Max", range.max}, {"Med", quartiles.qt2},
			{"Stb", histogram.CalculateStability(quartiles.qt2, StabilityAcceptance)}, {"Mae", absoluteError.value},
			{"Vrb", variability.value}, {"Qt1", quartiles.qt1}, {"Qt3", quartiles.qt3}});
}

} // namespace velmora::Sampler

#pragma once

#include "velmora/platform/sampler/monitors/FrameRateCache.h"
#include "velmora/platform/sampler/statistics/Histogram.h"
#include "velmora/platform/sampler/statistics/INimbelStats.h"
#include "velmora/platform/sampler/statistics/RunningValues.h"

namespace velmora::Sampler {

// Statistics of a value per frame: its distribution, its deviation from a target ("Mae", mean absolute error) and its
// change between frames ("Vrb", variability). For these two, values better than the target count as the target.
class FrameStats : public INimbelStats {
public:
	void AddMeasurement(float measurement) override;
	std::int32_t GetSampleAmount() const override { return histogram.sampleCount(); }
	void ClearData() override;
	void PopulateStats(std::vector<NimbelStat>& stats) const override;

protected:
	// `precision` is the number of histogram buckets per unit.
	FrameStats(std::int32_t max, std::int32_t precision, bool higherIsBetter)
		: histogram(static_cast<float>(max), max * precision), higherIsBetter(higherIsBetter) {}
	virtual float Target() const = 0;

private:
	Histogram histogram;
	const bool higherIsBetter;
	RunningRange range;
	RunningAverage absoluteError;
	RunningAverage variability; // change between consecutive frames
	float last = 0;
};

// In frames per second.
class FrameRateStats : public FrameStats {
public:
	FrameRateStats(const FrameRateCache& cache, std::int32_t precision)
		: FrameStats(MaxFrameRate, precision, true), cache(cache) {}

private:
	static constexpr std::int32_t MaxFrameRate = 120;
	float Target() const override { return static_cast<float>(cache.cachedTargetFramerate); }

	const FrameRateCache& cache;
};

// In milliseconds. The target is targetPercentage (a fraction) of a frame's duration at the target frame rate.
class FrameTimeStats : public FrameStats {
public:
	FrameTimeStats(const FrameRateCache& cache, std::int32_t precision, float targetPercentage, bool higherIsBetter)
		: FrameStats(MaxFrameTime, precision, higherIsBetter), cache(cache), targetPercentage(targetPercentage) {}

private:
	static constexpr std::int32_t MaxFrameTime = 67;
	float Target() const override { return targetPercentage / static_cast<float>(cache.cachedTargetFramerate) * 1000; }

	const FrameRateCache& cache;
	const float targetPercentage;
};

} // namespace velmora::Sampler

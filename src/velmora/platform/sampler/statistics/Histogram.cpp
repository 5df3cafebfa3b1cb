#include "velmora/platform/sampler/statistics/Histogram.h"

#include "velmora/platform/sampler/statistics/INimbelStats.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace velmora::Sampler {

constexpr std::int32_t MinSamplesForQuartiles = 5;

void Histogram::AddValue(float value) {
	++buckets[BucketOf(value)];
	++sampleCount_;
}

void Histogram::ClearData() {
	std::ranges::fill(buckets, 0);
	sampleCount_ = 0;
}

// Clamped first, since converting a float that is out of range to an integer is undefined behaviour.
std::size_t Histogram::BucketOf(float value) const {
	if (std::isnan(value)) return 0;
	return static_cast<std::size_t>(std::clamp(value / step, 0.0f, static_cast<float>(buckets.size() - 1)));
}

Quartiles Histogram::CalculateQuartiles() const {
	if (sampleCount_ < MinSamplesForQuartiles) return {NoReading, NoReading, NoReading};
	return {Quantile(0.25), Quantile(0.5), Quantile(0.75)};
}

float Histogram::Quantile(double share) const {
	const double threshold = std::ceil(sampleCount_ * share);
	std::size_t bucket = 0;
	for (std::int32_t sum = buckets[0]; sum < threshold;) sum += buckets[++bucket];
	return (step * static_cast<float>(bucket) + step * static_cast<float>(bucket + 1)) * 0.5f;
}

float Histogram::CalculateStability(float target, float acceptance) const {
	const auto first = buckets.begin() + BucketOf((1 - acceptance) * target);
	const auto last = buckets.begin() + BucketOf((1 + acceptance) * target);
	const std::int32_t outside = sampleCount_ - std::accumulate(first, last + 1, 0);
	return 1 - static_cast<float>(outside) / static_cast<float>(sampleCount_);
}

} // namespace velmora::Sampler

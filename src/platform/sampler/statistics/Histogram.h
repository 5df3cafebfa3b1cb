#pragma once

#include <cstdint>
#include <vector>

namespace Velmora::Sampler {

struct Quartiles {
	float qt1;
	float qt2; // the median
	float qt3;
};

// Counts values in buckets of equal width from 0 to a maximum. What lies outside counts in the first or last bucket.
class Histogram {
public:
	Histogram(float max, std::int32_t bucketCount)
		: buckets(bucketCount), step(max / static_cast<float>(bucketCount)) {}

	void AddValue(float value);
	void ClearData();
	std::int32_t sampleCount() const { return sampleCount_; }

	// Each is the middle of its bucket; with fewer than 5 samples none is a number.
	Quartiles CalculateQuartiles() const;
	// The share of the samples that lie around the target, give or take the acceptance (a fraction of it).
	float CalculateStability(float target, float acceptance) const;

private:
	std::size_t BucketOf(float value) const;
	float Quantile(double share) const;

	std::vector<std::int32_t> buckets;
	float step;
	std::int32_t sampleCount_ = 0;
};

} // namespace Velmora::Sampler

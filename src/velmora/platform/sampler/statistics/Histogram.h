#pragma once

#include <cstdint>
#include <vector>

namespace velmora::Sampler {

struct Quartiles {
	float qt1;
	float qt2; // the median
	float qt3;
};

// A histogram with buckets of equal width from 0 to a maximum. Values outside count in the first or last bucket.
class Histogram {
public:
	Histogram(float max, std::int32_t bucketCount)
		: buckets(bucketCount), step(max / static_cast<float>(bucketCount)) {}

	void AddValue(float value);
	void ClearData();
	std::int32_t sampleCount() const { return sampleCount_; }

	// Approximated by the middle of the bucket. NaN with fewer than 5 samples.
	Quartiles CalculateQuartiles() const;
	// The fraction of samples within target ± acceptance * target.
	float CalculateStability(float target, float acceptance) const;

private:
	std::size_t BucketOf(float value) const;
	float Quantile(double share) const;

	std::vector<std::int32_t> buckets;
	float step;
	std::int32_t sampleCount_ = 0;
};

} // namespace velmora::Sampler

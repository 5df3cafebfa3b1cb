#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace velmora::Sampler {

// An incremental mean. It stores no sum, which would lose precision.
struct RunningAverage {
	float value = 0;
	std::int32_t count = 0;

	void Add(float sample) {
		value = (static_cast<float>(count) * value + sample) / static_cast<float>(count + 1);
		++count;
	}
};

struct RunningRange {
	float min = std::numeric_limits<float>::max();
	float max = std::numeric_limits<float>::lowest();

	void Add(float sample) {
		min = std::min(min, sample);
		max = std::max(max, sample);
	}
};

} // namespace velmora::Sampler

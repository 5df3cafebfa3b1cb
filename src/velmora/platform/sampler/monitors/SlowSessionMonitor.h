#pragma once

#include <cmath>
#include <cstdint>

namespace velmora::Sampler {

// Counts how many frames of the session exceeded a time threshold.
class SlowSessionMonitor {
public:
	explicit SlowSessionMonitor(double thresholdInSeconds) : threshold(thresholdInSeconds) {}

	void Update(double frameRoundtripInterval) {
		if (!std::isfinite(frameRoundtripInterval)) return;
		++sampleCount;
		if (frameRoundtripInterval > threshold) ++slowFrameCount;
	}
	// A fraction from 0 to 1, despite its name. NaN without samples.
	float GetSlowSessionPercentile() const {
		return static_cast<float>(slowFrameCount) / static_cast<float>(sampleCount);
	}

private:
	double threshold;
	std::int32_t sampleCount = 0;
	std::int32_t slowFrameCount = 0;
};

} // namespace velmora::Sampler

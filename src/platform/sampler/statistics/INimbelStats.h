#pragma once

#include <cstdint>
#include <limits>
#include <vector>

namespace Velmora::Sampler {

constexpr float NoReading = std::numeric_limits<float>::quiet_NaN();

struct NimbelStat {
	const char* name;
	float value;
};

// Folds a stream of measurements into a few named numbers, in constant memory and single precision.
class INimbelStats {
public:
	virtual ~INimbelStats() = default;
	virtual void AddMeasurement(float measurement) = 0;
	virtual std::int32_t GetSampleAmount() const = 0;
	virtual void ClearData() = 0;
	// Appends its numbers.
	virtual void PopulateStats(std::vector<NimbelStat>& stats) const = 0;
};

} // namespace Velmora::Sampler

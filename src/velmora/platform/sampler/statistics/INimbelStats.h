#pragma once

#include <cstdint>
#include <limits>
#include <vector>

namespace velmora::Sampler {

constexpr float NoReading = std::numeric_limits<float>::quiet_NaN();

struct NimbelStat {
	const char* name;
	float value;
};

// Statistics over a stream of measurements, calculated incrementally in constant memory and single precision.
class INimbelStats {
public:
	virtual ~INimbelStats() = default;
	virtual void AddMeasurement(float measurement) = 0;
	virtual std::int32_t GetSampleAmount() const = 0;
	virtual void ClearData() = 0;
	// Appends the results to `stats`.
	virtual void PopulateStats(std::vector<NimbelStat>& stats) const = 0;
};

} // namespace velmora::Sampler

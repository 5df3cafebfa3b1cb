#pragma once

#include "velmora/platform/sampler/monitors/Throttle.h"

#include <array>
#include <memory>

namespace velmora {
class IPerformanceMonitor;
}

namespace velmora::Sampler {

// In the order in which the phone reports them. The memory event counts are cumulative.
enum class PhoneMetric {
	BatteryTemperature,
	ThermalStatus,
	MemoryLowEventCount,
	MemoryModerateEventCount,
	MemoryCriticalEventCount,
	MemoryBackgroundEventCount,
	LowPowerMode,
};

// Readings that only phones provide. All are NaN if the phone's monitor cannot be started.
class NimbelAndroidMonitor {
public:
	explicit NimbelAndroidMonitor(double sampleInterval);
	NimbelAndroidMonitor(const NimbelAndroidMonitor&) = delete;
	~NimbelAndroidMonitor() { Disable(); }

	bool isRunning() const { return monitor != nullptr; }
	void Disable();
	void Update();
	float Get(PhoneMetric metric) const { return latestMetrics[static_cast<std::size_t>(metric)]; }

private:
	std::shared_ptr<IPerformanceMonitor> monitor;
	Throttle throttle;
	std::array<float, 7> latestMetrics;
};

} // namespace velmora::Sampler

#pragma once

#include "platform/sampler/monitors/Throttle.h"

#include <array>
#include <memory>

class IPerformanceMonitor;

namespace Velmora::Sampler {

// In the order in which the phone reports them. The memory events are cumulative counts.
enum class PhoneMetric {
	BatteryTemperature,
	ThermalStatus,
	MemoryLowEventCount,
	MemoryModerateEventCount,
	MemoryCriticalEventCount,
	MemoryBackgroundEventCount,
	LowPowerMode,
};

// The latest of the readings that only a phone's system has. Where its monitor cannot start, none is a number.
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

} // namespace Velmora::Sampler

#include "velmora/platform/sampler/monitors/NimbelAndroidMonitor.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/phone/PerformanceMonitor.h"
#include "velmora/platform/sampler/statistics/INimbelStats.h"

#include <algorithm>

namespace velmora::Sampler {

NimbelAndroidMonitor::NimbelAndroidMonitor(double sampleInterval) : throttle(sampleInterval) {
	latestMetrics.fill(NoReading);
	try {
		if (IPerformanceMonitor::Current().Start()) monitor = IPerformanceMonitor::CurrentShared();
	} catch (const std::exception& exception) {
		Log::Warning(std::string("[Nimbel] The phone's monitor did not start: ") + exception.what());
	}
}

void NimbelAndroidMonitor::Disable() {
	if (const auto running = std::exchange(monitor, nullptr)) running->Stop();
}

void NimbelAndroidMonitor::Update() {
	if (!monitor || !throttle.IsDue()) return;
	const std::vector<float> metrics = monitor->Read();
	if (metrics.size() == latestMetrics.size()) std::ranges::copy(metrics, latestMetrics.begin());
}

} // namespace velmora::Sampler

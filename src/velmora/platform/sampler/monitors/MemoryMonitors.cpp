#include "velmora/platform/sampler/monitors/MemoryMonitors.h"

#include "velmora/engine/device/Device.h"
#include "velmora/platform/sampler/statistics/INimbelStats.h"

#include <malloc.h>

namespace velmora::Sampler {

void NativeMemoryMonitor::Update() {
	if (!throttle.IsDue()) return;
	const std::int64_t bytes = Device::Current().memoryUsed();
	latestReading = bytes > 0 ? static_cast<float>(bytes) : NoReading;
}

void HeapMonitor::Update() {
	if (!throttle.IsDue()) return;
	const auto heap = ::mallinfo2();
	allocated = static_cast<float>(heap.uordblks + heap.hblkhd);
	reserved = static_cast<float>(heap.arena + heap.hblkhd);
	smallObjects = static_cast<float>(heap.uordblks);
}

} // namespace velmora::Sampler

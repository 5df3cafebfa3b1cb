/*
 * Owns the monitors and refreshes them at the start of each tick, before the loggers read from
 * them. The loggers keep references to the members, so the object must not be moved or copied to
 * another place once they exist.
 */
#pragma once

#include "velmora/platform/sampler/monitors/FrameRateCache.h"
#include "velmora/platform/sampler/monitors/MemoryMonitors.h"
#include "velmora/platform/sampler/monitors/NimbelAndroidMonitor.h"
#include "velmora/platform/sampler/monitors/SegmentedFrameTimer.h"
#include "velmora/platform/sampler/monitors/SlowSessionMonitor.h"

namespace velmora::Sampler {

// The monitors from which loggers read. Each exists only if the configuration needs it.
struct NimbelSubsystems {
	struct EmittedCount {
		// Not owned, so the text must outlive this object.
		const char* metadataKey;
		PhoneMetric metric;
	};

	FrameRateCache frameRateCache;
	std::optional<SegmentedFrameTimer> segmentedFrameTimer;
	std::optional<SlowSessionMonitor> slowSessionMonitor;
	std::optional<NimbelAndroidMonitor> androidMonitor;
	std::optional<NativeMemoryMonitor> nativeMemoryMonitor;
	std::optional<HeapMonitor> heapMonitor;
	std::vector<EmittedCount> memoryEventCounts; // the counts included in the metadata

	void Update() {
		frameRateCache.Update();
		if (heapMonitor) heapMonitor->Update();
		if (nativeMemoryMonitor) nativeMemoryMonitor->Update();
		if (androidMonitor) androidMonitor->Update();
		// Relies on CreateSubsystems, which creates the timer whenever it creates this monitor.
		if (slowSessionMonitor) slowSessionMonitor->Update(segmentedFrameTimer->last().frameRoundtrip);
	}
};

} // namespace velmora::Sampler

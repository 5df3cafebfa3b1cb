#pragma once

#include "velmora/platform/sampler/monitors/Throttle.h"

namespace velmora::Sampler {

// The memory used by the process according to the operating system, including swap, in bytes.
struct NativeMemoryMonitor {
	Throttle throttle;
	float latestReading = 0;

	void Update();
};

// The memory allocator's statistics in bytes. Updated once per second, since the query traverses the allocator's free
// lists.
struct HeapMonitor {
	Throttle throttle{1};
	float allocated = 0;
	float reserved = 0;
	float smallObjects = 0; // without large, separately mapped blocks; closest to a garbage-collected heap

	void Update();
};

} // namespace velmora::Sampler

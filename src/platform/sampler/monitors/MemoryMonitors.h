#pragma once

#include "platform/sampler/monitors/Throttle.h"

namespace Velmora::Sampler {

// The memory of the process as the system counts it, swapped pages included. In bytes.
struct NativeMemoryMonitor {
	Throttle throttle;
	float latestReading = 0;

	void Update();
};

// The allocator's own figures, in bytes. Asking walks its free lists, so that is done once a second.
struct HeapMonitor {
	Throttle throttle{1};
	float allocated = 0;
	float reserved = 0;
	float smallObjects = 0; // without the blocks that are mapped on their own; nearest to a garbage collector's heap

	void Update();
};

} // namespace Velmora::Sampler

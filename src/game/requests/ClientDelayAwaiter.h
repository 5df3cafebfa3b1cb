#pragma once

#include "velmora/engine/tasks/Task.h"

namespace critters {

// Simulated network latency for offline clients. It is disabled, so their requests complete within the call.
class ClientDelayAwaiter {
public:
	static Task<> WaitClientDelay(CancellationToken) { return Finished(); }
};

} // namespace critters

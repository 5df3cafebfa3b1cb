#pragma once

#include "engine/tasks/Task.h"

// Where an offline client would wait if its answers were to take as long as a server's. They do not: its requests end
// inside the caller's call.
class ClientDelayAwaiter {
public:
	static Task<> WaitClientDelay(CancellationToken) { return Finished(); }
};

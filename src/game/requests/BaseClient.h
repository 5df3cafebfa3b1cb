#pragma once

#include "velmora/engine/tasks/Task.h"

#include <vector>

namespace critters {

// Base of clients that reach the network. Their requests run one at a time, in the order of the calls: a request starts
// with WaitForQueue, and disposes the token when it is done.
class BaseClient : public Owned {
public:
	// Always completes asynchronously, even if the queue is empty. A cancelled request leaves the queue.
	Task<Token> WaitForQueue(CancellationToken cancellation);

private:
	std::uint32_t GetNextQueueTicket() { return nextQueueTicket++; }

	std::uint32_t nextQueueTicket = 0;
	std::vector<std::uint32_t> queue; // the first one is running
};

} // namespace critters

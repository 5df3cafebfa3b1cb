#pragma once

#include "engine/tasks/Task.h"

#include <vector>

// Base of the clients that reach the network. Their requests run one at a time, first come, first served: each begins
// by waiting for its turn, and passes it on by disposing the token.
class BaseClient : public Owned {
public:
	// Ends at an update point, also while nobody else is waiting. A waiter who is cancelled leaves the queue.
	Task<Token> WaitForQueue(CancellationToken cancellation);

private:
	std::uint32_t GetNextQueueTicket() { return nextQueueTicket++; }

	std::uint32_t nextQueueTicket = 0;
	std::vector<std::uint32_t> queue; // the first one has its turn
};

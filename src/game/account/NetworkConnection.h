#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

ENUM(NetworkState, Undefined, Disconnected, Connecting, Connected);

// Checks whether the internet can be reached, by requests to a fixed address: every three minutes while it answers, and
// more often while it does not. Starts with the app; the state is kept when the game restarts.
class NetworkConnection {
public:
	static bool isConnected();
	static bool isConnecting();

	// Raised by the first check that succeeds after others have failed.
	static IEventBinder<>& reconnected();

	// Replaces a loop that is already running.
	static void StartNetworkConnectionChecks();
	static void StopNetworkConnectionChecks();

	// Waits for a check in progress. Returns whether the address has answered.
	static Task<bool> WaitWhileConnecting(CancellationToken cancellation);
};

} // namespace critters

#pragma once

#include "base/Enum.h"
#include "engine/tasks/Task.h"

ENUM(NetworkState, Undefined, Disconnected, Connecting, Connected);

// Whether the internet can be reached right now. A loop that begins with the app asks a fixed address, every three
// minutes while it answers, and sooner while it does not. What it knows belongs to the process and outlives a restart
// of the game.
class NetworkConnection {
public:
	static bool isConnected();
	static bool isConnecting();

	// A running loop is replaced.
	static void StartNetworkConnectionChecks();
	static void StopNetworkConnectionChecks();

	// Ends with the attempt under way, if there is one, and says whether the address has answered.
	static Task<bool> WaitWhileConnecting(CancellationToken cancellation);
};

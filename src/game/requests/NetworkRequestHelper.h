#pragma once

class NetworkRequestHelper {
public:
	// Whether a server would hear a request: the network is there and the player signed in.
	static bool CanRequest();
	// The same, with a warning in the log when not.
	static bool CanRequestOrWarn(const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
};

#pragma once

namespace critters {

class NetworkRequestHelper {
public:
	// True if the network is available and the player is signed in.
	static bool CanRequest();
	// Also logs a warning if it returns false.
	static bool CanRequestOrWarn(const char* caller = __builtin_FUNCTION(), int line = __builtin_LINE());
};

} // namespace critters

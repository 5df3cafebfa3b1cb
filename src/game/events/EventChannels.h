#pragma once

#include <functional>

namespace critters {

// Access to all event channels.
class EventChannels {
public:
	// Call when the game ends or restarts. Removes all handlers. Also reports view controllers that were not disposed,
	// unless the app is quitting.
	static void Reset(bool quitting);
	// For GameSignal.
	static void WhenReset(std::function<void()> removeHandlers);
};

} // namespace critters

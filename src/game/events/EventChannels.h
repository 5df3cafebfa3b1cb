#pragma once

namespace critters {

// Access to all event channels.
class EventChannels {
public:
	// Call when the game ends or restarts. Removes all handlers. Also reports view controllers that were not disposed,
	// unless the app is quitting.
	static void Reset(bool quitting);
};

} // namespace critters

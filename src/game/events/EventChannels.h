#pragma once

// All channels together.
class EventChannels {
public:
	// Drops the handlers at the end of the app's scope. View controllers that nobody disposed are reported, unless the
	// whole app ends.
	static void Reset(bool quitting);
};

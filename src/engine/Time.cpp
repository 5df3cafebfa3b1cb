#include "engine/Time.h"

FrameClock& Clock() {
	// One game runs at a time. The frame loop starts the clock anew when it is made.
	static FrameClock clock;
	return clock;
}

#include "velmora/engine/Time.h"

namespace velmora {

FrameClock& Clock() {
	// One game runs at a time. The loop's constructor resets the clock.
	static FrameClock clock;
	return clock;
}

} // namespace velmora

#include "velmora/engine/tasks/Waits.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Time.h"

namespace velmora {

Delay::Delay(double seconds, CancellationToken token) : FrameWait(std::move(token)), length(seconds) {
	// Written so that a not-a-number is refused too.
	if (!(seconds >= 0)) throw ArgumentException("A delay cannot be negative");
}

bool Delay::IsDue() {
	passed += Clock().frameTime;
	return passed >= length;
}

} // namespace velmora

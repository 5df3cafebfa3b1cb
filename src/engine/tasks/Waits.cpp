#include "engine/tasks/Waits.h"

#include "base/Exception.h"
#include "engine/Time.h"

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

#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Waits for the tween of a transition. If another transition replaces it, it counts as completed: the waiting game flow
// holds a lock and has to continue. Only the token cancels the wait; the tween then continues.
inline Task<> UntilEffectEnds(Tween effect, CancellationToken cancellation) {
	try {
		co_await effect.Wait(cancellation);
	} catch (const Cancelled&) {
		cancellation.ThrowIfCancelled();
	}
}

} // namespace critters

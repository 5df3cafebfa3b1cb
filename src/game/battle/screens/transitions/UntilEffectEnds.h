#pragma once

#include "engine/motion/Tween.h"
#include "engine/tasks/Task.h"

// Waits for the tween of a transition. An effect that a newer one replaces counts as played: a game flow that waits
// for it holds a lock, and has to go on. Only the token ends the wait as cancelled; the tween then runs on.
inline Task<> UntilEffectEnds(Tween effect, CancellationToken cancellation) {
	try {
		co_await effect.Wait(cancellation);
	} catch (const Cancelled&) {
		cancellation.ThrowIfCancelled();
	}
}

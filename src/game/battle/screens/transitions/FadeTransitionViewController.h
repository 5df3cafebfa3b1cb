#pragma once

#include "game/battle/screens/transitions/FadeTransitionView.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/motion/Tween.h"

namespace critters {

// Plays the wipe transitions as tasks. Cancelling one completes it immediately, and its task ends without an exception.
class FadeTransitionViewController final : public ViewController<FadeTransitionView> {
public:
	explicit FadeTransitionViewController(ViewControllerContext& context) : ViewController(context) {}

	Task<> PlayEnterLeftTransition(CancellationToken cancellation) {
		return Play(view->Enter(Side::Left), cancellation);
	}
	Task<> PlayEnterRightTransition(CancellationToken cancellation) {
		return Play(view->Enter(Side::Right), cancellation);
	}
	Task<> PlayExitLeftTransition(CancellationToken cancellation) { return Play(view->Exit(Side::Left), cancellation); }
	Task<> PlayExitRightTransition(CancellationToken cancellation) {
		return Play(view->Exit(Side::Right), cancellation);
	}

private:
	using Side = FadeTransitionView::Side;

	Task<> Play(Tween wipe, CancellationToken cancellation) {
		try {
			co_await wipe.Wait(cancellation);
		} catch (const Cancelled&) {
			// The scene has been destroyed, so the caller must not continue.
			if (!view) throw;
			wipe.CompleteAndKill();
		}
	}
};

} // namespace critters

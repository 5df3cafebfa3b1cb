#pragma once

#include "engine/motion/Tween.h"
#include "game/battle/screens/transitions/FadeTransitionView.h"
#include "game/ui/controllers/ViewController.h"

// Plays the wipes as tasks. A wipe that is cancelled jumps to its end, and its task ends normally.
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
			// The scene has ended: nobody may go on.
			if (!view) throw;
			wipe.CompleteAndKill();
		}
	}
};

#pragma once

#include "game/battle/screens/transitions/PortalTransitionView.h"
#include "game/battle/screens/transitions/UntilEffectEnds.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

// Plays the glow of a portal as a task. Cancelling ends the task, but not the animation.
class PortalTransitionViewController final : public ViewController<PortalTransitionView> {
public:
	explicit PortalTransitionViewController(ViewControllerContext& context) : ViewController(context) {}

	Task<> PlayPortalEnterTransition(CancellationToken cancellation) {
		return UntilEffectEnds(view->ShowPortal(), cancellation);
	}
	Task<> PlayPortalExitTransition(CancellationToken cancellation) {
		return UntilEffectEnds(view->HidePortal(), cancellation);
	}
};

} // namespace critters

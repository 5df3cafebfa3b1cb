#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/transitions/CloudTransitionView.h"

namespace critters {

// Plays the cloud transition over the whole screen: in, then out.
class CloudTransitionViewController final : public ViewController<CloudTransitionView> {
public:
	explicit CloudTransitionViewController(ViewControllerContext& context) : ViewController(context) {}

	// Complete when the clouds are opaque, or gone; immediately if there is no view. Cancelling does not stop the
	// animation.
	Task<> PlayTransitionIn(CancellationToken cancellation);
	Task<> PlayTransitionOut(CancellationToken cancellation);
	void SetCloudColor(const Color& color) { view->SetCloudColor(color); }
	void SetCanvasOrder(int sortingOrder) { view->SetCanvasOrder(sortingOrder); }

private:
	Task<> Play(void (CloudTransitionView::*fade)(std::function<void()>), CancellationToken cancellation);
};

} // namespace critters

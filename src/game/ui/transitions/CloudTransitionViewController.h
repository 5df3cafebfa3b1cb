#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/transitions/CloudTransitionView.h"

// Covers the screen with clouds and uncovers it again.
class CloudTransitionViewController final : public ViewController<CloudTransitionView> {
public:
	explicit CloudTransitionViewController(ViewControllerContext& context) : ViewController(context) {}

	// They end when the clouds are opaque, and gone; at once without a view. Cancelling leaves the fade running.
	Task<> PlayTransitionIn(CancellationToken cancellation);
	Task<> PlayTransitionOut(CancellationToken cancellation);
	void SetCloudColor(const Color& color) { view->SetCloudColor(color); }
	void SetCanvasOrder(int sortingOrder) { view->SetCanvasOrder(sortingOrder); }

private:
	Task<> Play(void (CloudTransitionView::*fade)(std::function<void()>), CancellationToken cancellation);
};

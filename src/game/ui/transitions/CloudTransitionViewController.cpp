/*
 * Turns the callbacks of the view's fades into tasks. Both directions share Play, which receives
 * the fade as a member pointer and waits until its callback has set the completion.
 */
#include "game/ui/transitions/CloudTransitionViewController.h"

#include "velmora/engine/tasks/Completion.h"

namespace critters {

Task<> CloudTransitionViewController::PlayTransitionIn(CancellationToken cancellation) {
	return Play(&CloudTransitionView::ShowCloud, std::move(cancellation));
}

Task<> CloudTransitionViewController::PlayTransitionOut(CancellationToken cancellation) {
	return Play(&CloudTransitionView::HideCloud, std::move(cancellation));
}

Task<> CloudTransitionViewController::Play(
	void (CloudTransitionView::*fade)(std::function<void()>), CancellationToken cancellation) {
	if (!view) co_return;
	const Completion<> faded;
	((*view).*fade)([faded] { faded.TrySet(); });
	// Disposal ends the wait too, because a fade that was replaced never calls back.
	const CancellationSource linked{cancellation, disposeToken()};
	co_await faded.Wait(linked.token());
}

} // namespace critters

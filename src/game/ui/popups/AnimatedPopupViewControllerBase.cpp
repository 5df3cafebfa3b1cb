/*
 * Ties the opening and closing of a popup to its view's animations by polling the view's state.
 * The view is looked up for each operation and may vanish meanwhile, which ends a wait.
 */
#include "game/ui/popups/AnimatedPopupViewControllerBase.h"

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

Task<> AnimatedPopupViewControllerBase::OnOpen(CancellationToken cancellation) {
	const Ref<BaseAnimatedPopupView> view = animatedView();
	// Closing must end this wait too: Dismiss kills the opening sequence, so isOpen would not
	// become true any more.
	co_await WaitUntil([&] { return !view || view->isOpen() || closed(); }, cancellation);
}

Task<> AnimatedPopupViewControllerBase::OnClose(CancellationToken cancellation) {
	const Ref<BaseAnimatedPopupView> view = animatedView();
	if (view) view->Dismiss();
	co_await WaitUntil([&] { return !view || view->isDismissed(); }, cancellation);
}

void AnimatedPopupViewControllerBase::SetInteractable(bool state) {
	if (!closed()) SetInteractableWhenLoaded(state).Forget();
}

Task<> AnimatedPopupViewControllerBase::SetInteractableWhenLoaded(bool state) {
	if (!loaded()) co_await WaitUntil([this] { return loaded(); }, disposeToken());
	// Checked again after the wait, since a popup closed meanwhile must not have its input turned
	// back on.
	if (const auto view = animatedView(); view && !closed()) view->SetInteractable(state);
}

Ref<BaseAnimatedPopupView> AnimatedPopupViewControllerBase::animatedView() const {
	return viewObject() ? viewObject()->Find<BaseAnimatedPopupView>() : nullptr;
}

} // namespace critters

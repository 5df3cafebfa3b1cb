/*
 * Keeps the alpha and the interactivity of a popup's content in step with the clouds. The content
 * changes only behind opaque clouds: ShowCloud makes it transparent when its fade ends, HideCloud
 * sets its final state before its fade begins.
 */
#include "game/ui/transitions/CloudPopupTransitionView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void CloudPopupTransitionView::List(Members& m) { m("clouds", clouds)("canvasGroup", canvasGroup); }

void CloudPopupTransitionView::ShowCloud(std::function<void()> onComplete) {
	canvasGroup->SetInteractable(false);
	clouds->ShowCloud([content = canvasGroup, onComplete] {
		content->SetAlpha(0);
		onComplete();
	});
}

void CloudPopupTransitionView::HideCloud(bool showContent, std::function<void()> onComplete) {
	canvasGroup->SetInteractable(showContent);
	canvasGroup->SetAlpha(showContent ? 1 : 0);
	clouds->HideCloud(std::move(onComplete));
}

} // namespace critters

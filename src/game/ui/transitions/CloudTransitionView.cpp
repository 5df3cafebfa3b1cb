/*
 * Fades a group of clouds in and out with a single tween, so that a new fade replaces the running
 * one. ShowCloud activates the cloud object, and HideCloud deactivates it once the clouds are
 * transparent.
 */
#include "game/ui/transitions/CloudTransitionView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {
constexpr double FadeTime = 0.5; // seconds
}

void CloudTransitionView::List(Members& m) { m("cloud", cloud).Optional("canvas", canvas); }

void CloudTransitionView::OnCreated() {
	cloud->SetAlpha(0);
	cloud->object().SetActive(false);
}

void CloudTransitionView::ShowCloud(std::function<void()> onComplete) {
	cloud->object().SetActive(true);
	// A hide that is still running would otherwise deactivate the object during the new fade.
	cloudTween.Kill();
	cloudTween = FadeTo(*cloud, 1, FadeTime).WhenCompleted(std::move(onComplete));
}

void CloudTransitionView::HideCloud(std::function<void()> onComplete) {
	cloudTween.Kill();
	cloudTween = FadeTo(*cloud, 0, FadeTime).WhenCompleted([cloud = cloud, onComplete] {
		// Deactivated before onComplete runs: if that calls ShowCloud, its activation must not be
		// undone afterwards.
		cloud->object().SetActive(false);
		if (onComplete) onComplete();
	});
}

void CloudTransitionView::SetCloudColor(const Color& color) {
	// Each image keeps its own alpha, so only the colour changes.
	for (Image* image : cloud->object().FindAllInChildren<Image>(true)) image->SetTint(color.WithAlpha(image->alpha()));
}

void CloudTransitionView::SetCanvasOrder(int sortingOrder) {
	canvas->SetHasOwnOrder(true);
	canvas->SetOrder(sortingOrder);
}

} // namespace critters

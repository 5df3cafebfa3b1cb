/*
 * Swaps the content of a grid cell and runs its entrance and press animations. All of them share
 * one tween, so each new motion first completes the one before it. Scale is applied to
 * contentParent and transparency to canvasGroup, never to the content view itself, so a view goes
 * back to the adapter without traces of an animation.
 */
#include "game/ui/lists/VirtualGridCellContainer.h"

#include "game/ui/lists/SwapContent.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/motion/ComponentMotions.h"

namespace critters {

namespace {

constexpr double EntranceSeconds = 0.2;
constexpr double PressSeconds = 0.1;
constexpr float PressedScale = 0.9f;
constexpr float PressedAlpha = 0.8f;

} // namespace

Object* VirtualGridCellContainer::SetContent(Object* newContent, Motion entrance) {
	Rest();
	Object* oldContent = SwapContent(content_, newContent, *contentParent);
	if (newContent && entrance != Motion::None) DoMotion(entrance);
	// An empty cell hides its content parent as well, and the next content shows it again.
	contentParent->SetActive(newContent != nullptr);
	return oldContent;
}

void VirtualGridCellContainer::DoMotion(Motion entrance) {
	if (entrance == Motion::None) throw ArgumentException("The motion is out of range");
	Rest();
	Play(entrance, {0, 0}, {}, EntranceSeconds);
}

void VirtualGridCellContainer::DisableCell() {
	Rest();
	// Forgets a press in progress, so a release that arrives after disabling reports no tap.
	isPointerDown = false;
	disabled_ = true;
	object().SetActive(false);
}

void VirtualGridCellContainer::EnableCell() {
	disabled_ = false;
	object().SetActive(true);
}

void VirtualGridCellContainer::OnPointerDown(const Pointer&) {
	isPointerDown = true;
	Play(pointerDownMotion, {}, {PressedScale, PressedAlpha}, PressSeconds);
}

void VirtualGridCellContainer::OnPointerUp(const Pointer& pointer) {
	// A tap needs a press that began here and hasn't left the cell, and a pointer that moved less
	// than the drag threshold; otherwise scrolling the list would tap cells.
	const bool isTap = std::exchange(isPointerDown, false) && pointer.distance() < pointer.dragThreshold;
	if (isTap && interactable) InvokeTap();
	// A listener may have closed the screen and destroyed this cell.
	if (exists()) Play(pointerDownMotion, {PressedScale, PressedAlpha}, {}, PressSeconds);
}

void VirtualGridCellContainer::Rest() {
	// Completing a press leaves the cell shrunk and dimmed, so both values are reset afterwards.
	motion.CompleteAndKill();
	contentParent->transform().SetScale(1);
	canvasGroup->SetAlpha(1);
}

void VirtualGridCellContainer::Play(Motion kind, Pose from, Pose to, double seconds) {
	motion.CompleteAndKill();
	if (kind == Motion::None) return;
	Sequence sequence;
	// Bounce changes only the scale, Fade only the alpha, and BounceAndFade passes both tests.
	// Both parts are inserted at 0, so they run together.
	if (kind != Motion::Fade) {
		contentParent->transform().SetScale(from.scale);
		sequence.Insert(0, ScaleTo(*contentParent, to.scale, seconds).SetEasing(Easing::OutBack));
	}
	if (kind != Motion::Bounce) {
		canvasGroup->SetAlpha(from.alpha);
		sequence.Insert(0, FadeTo(*canvasGroup, to.alpha, seconds));
	}
	motion = sequence;
}

void VirtualGridCellContainer::List(Members& m) {
	m("rc", rc).Required()("contentParent", contentParent).Required()("canvasGroup", canvasGroup).Required();
}

} // namespace critters

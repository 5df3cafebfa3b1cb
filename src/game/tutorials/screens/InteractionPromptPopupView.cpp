/*
 * Shows a hand, a glow and a tappable copy of one control, and passes a tap on to the original.
 * TriggerPrompt replaces the previous copy, and FollowTarget then runs on each late update to keep
 * hand, glow and copy over the original. After a tap the copy is destroyed, which also hides the
 * glow until the next prompt. Opening and closing switch the alpha at once and report their end
 * through a callback.
 */
#include "game/tutorials/screens/InteractionPromptPopupView.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/motion/ComponentMotions.h"

namespace critters {

namespace {

constexpr double HandFadeTime = 0.2; // seconds

// Finds the middle of an unrotated rectangle for any pivot. Example: size 100 by 40, pivot (0, 0)
// and scale 2 give an offset of (50, 20), so the middle is (100, 40) away from the position.
Vector3 WorldCenter(const Rectangle& rectangle) {
	const Transform& transform = rectangle.object().transform();
	const Vector2 offset = rectangle.size() * (Vector2(0.5f, 0.5f) - rectangle.pivot());
	const Vector3 scale = transform.worldScale();
	return transform.worldPosition() + Vector3(offset.x * scale.x, offset.y * scale.y, 0);
}

float Mirror(HandFlags flags, HandFlags axis) { return (flags & axis) == axis ? -1 : 1; }

} // namespace

void InteractionPromptPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("handSprite", handSprite)("hand", hand)("glow", glow)("parent", parent);
}

void InteractionPromptPopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	handSprite->SetAlpha(0);
	hand->SetActive(false);
}

void InteractionPromptPopupView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	fadeTween.Kill();
}

Sequence InteractionPromptPopupView::PresentationSequence() {
	viewGroup->SetAlpha(1);
	return Sequence().AppendCallback(WhileAlive(this, [this] { OpenAnimationFinished(); }));
}

Sequence InteractionPromptPopupView::DismissSequence() {
	viewGroup->SetAlpha(0);
	return Sequence().AppendCallback(WhileAlive(this, [this] { CloseAnimationFinished(); }));
}

void InteractionPromptPopupView::TriggerPrompt(
	HandFlags flags, Ref<IClickable> target, std::function<void()> callback) {
	// Comes before the null check, so a null target still removes the previous copy.
	if (copyTransform) copyTransform->object().Destroy();
	if (!target) return;
	const Ref<IClickable> copy = target->Instantiate(*parent, true);
	copy->SetActive(true);
	copy->SetInteractable(true);
	targetTransform = target->rectangle();
	copyTransform = copy->rectangle();
	if (copyTransform) copyTransform->object().transform().SetScale(1);
	ShowHand(flags);
	FollowTarget();

	// Listeners that came along with the copy are dropped, since Invoke below runs the original's
	// action.
	copy->RemoveAllListeners();
	// Remembered here, because the callback may already show the next copy.
	copy->SetOnClickCallback([callback = std::move(callback), target, tapped = copyTransform] {
		callback();
		if (target) target->Invoke();
		if (tapped) tapped->object().Destroy();
	});
}

void InteractionPromptPopupView::FollowTarget() {
	glow->SetActive(!!copyTransform);
	if (!copyTransform) return;
	// If the original is gone, the copy stays where it was, and hand and glow keep pointing at it.
	if (targetTransform)
		copyTransform->object().transform().SetWorldPosition(targetTransform->object().transform().worldPosition());
	const Vector3 center = WorldCenter(*copyTransform);
	hand->transform().SetWorldPosition(center);
	glow->transform().SetWorldPosition(center);
}

void InteractionPromptPopupView::ShowHand(HandFlags flags) {
	hand->transform().SetScale({Mirror(flags, HandFlags::FlipHorizontal), Mirror(flags, HandFlags::FlipVertical), 1});
	hand->SetActive(true);
	handSprite->SetAlpha(0);
	// Stops a running fade-out, whose completion would otherwise deactivate the hand that was just
	// shown.
	fadeTween.Kill();
	fadeTween = FadeTo(*handSprite, 1, HandFadeTime);
}

void InteractionPromptPopupView::HideHand() {
	fadeTween.Kill();
	fadeTween = FadeTo(*handSprite, 0, HandFadeTime).WhenCompleted([hand = hand] { hand->SetActive(false); });
}

} // namespace critters

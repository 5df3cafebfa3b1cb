/*
 * Builds the tween sequences that open and close a popup, and records their end in two flags that
 * others can poll. One sequence plays at a time, held in playingSequence: OnCreated starts the
 * opening one and Dismiss replaces it. OpenWith and CloseWith add the fade and the final callback
 * to a movement, so each variant supplies only its start state and its tweens.
 */
#include "game/ui/popups/BaseAnimatedPopupView.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {

constexpr double OpenTime = 0.3; // seconds
constexpr double SlideInTime = 0.4;
constexpr double SlideOutTime = 0.3;
constexpr double ShrinkTime = 0.25;
constexpr double FadeOutTime = 0.2;

Vector2 BelowTheScreen() { return {0, -Screen::height()}; }

} // namespace

void BaseAnimatedPopupView::List(Members& m) { m("viewGroup", viewGroup)("motion", motion); }

void BaseAnimatedPopupView::OnCreated() { playingSequence = PresentationSequence(); }

void BaseAnimatedPopupView::Dismiss() {
	isOpen_ = false;
	// Killed first, so that the opening tweens do not work against the closing ones and their
	// callback cannot set isOpen_ again.
	playingSequence.Kill();
	playingSequence = DismissSequence();
}

Sequence BaseAnimatedPopupView::PresentationSequence() {
	if (motion == PopupMotion::Sliding) return SlidingOpenSequence();
	return motion == PopupMotion::FadeIn ? FadeInOpenSequence() : DefaultOpenSequence();
}

Sequence BaseAnimatedPopupView::DismissSequence() {
	// FadeIn has no closing of its own and shrinks like Default.
	return motion == PopupMotion::Sliding ? SlidingCloseSequence() : DefaultCloseSequence();
}

Sequence BaseAnimatedPopupView::DefaultOpenSequence() {
	object().transform().SetScale(0);
	// OutBack overshoots the full size a little before it settles.
	return OpenWith(ScaleTo(object(), 1, OpenTime).SetEasing(Easing::OutBack));
}

Sequence BaseAnimatedPopupView::FadeInOpenSequence() {
	object().transform().SetScale(1);
	// The scale goes from 1 to 1, so nothing moves; the tween only fills the movement's place
	// beside the fade.
	return OpenWith(ScaleTo(object(), 1, OpenTime));
}

Sequence BaseAnimatedPopupView::SlidingOpenSequence() {
	Rectangle& rectangle = *object().transform().rectangle();
	// On a screen 1080 high the popup rises from -1080 to 0 in 0.4 seconds, while the fade is
	// complete after 0.3.
	rectangle.SetAnchoredPosition(BelowTheScreen());
	return OpenWith(MoveAnchoredTo(rectangle, Vector2(), SlideInTime).SetEasing(Easing::OutSine));
}

Sequence BaseAnimatedPopupView::DefaultCloseSequence() {
	return CloseWith(ScaleTo(object(), 0, ShrinkTime), FadeTo(*viewGroup, 0, FadeOutTime));
}

Sequence BaseAnimatedPopupView::SlidingCloseSequence() {
	Rectangle& rectangle = *object().transform().rectangle();
	return CloseWith(MoveAnchoredTo(rectangle, BelowTheScreen(), SlideOutTime).SetEasing(Easing::InSine),
		FadeTo(*viewGroup, 0, SlideOutTime).SetEasing(Easing::InSine));
}

Sequence BaseAnimatedPopupView::OpenWith(const Tween& movement) {
	viewGroup->SetAlpha(0);
	Sequence sequence;
	sequence.Append(movement).Join(FadeTo(*viewGroup, 1, OpenTime));
	// Appended after the joined pair, so it runs when the longer tween has ended, and only if the
	// view still exists.
	sequence.AppendCallback(WhileAlive(this, [this] { OpenAnimationFinished(); }));
	return sequence;
}

Sequence BaseAnimatedPopupView::CloseWith(const Tween& movement, const Tween& fade) {
	// Input is turned off as soon as closing starts, not when it ends.
	SetInteractable(false);
	Sequence sequence;
	sequence.Append(movement).Join(fade);
	sequence.AppendCallback(WhileAlive(this, [this] { CloseAnimationFinished(); }));
	return sequence;
}

} // namespace critters

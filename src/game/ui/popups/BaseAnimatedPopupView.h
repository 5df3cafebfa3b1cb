#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// The opening animation. Default scales up from the centre, for small popups; Sliding moves in from below, for whole
// screens.
ENUM(PopupMotion, Default, FadeIn, Sliding);

// The view of a popup. The opening animation starts when the view is created, the closing animation when Dismiss is
// called. The template selects the animations by `motion`; a view with its own overrides the two sequences. An override
// of List or OnCreated calls the one here.
class BaseAnimatedPopupView : public Component {
public:
	Ref<Group> viewGroup;
	PopupMotion motion = PopupMotion::Default;

	bool isOpen() const { return isOpen_; }
	bool isDismissed() const { return isDismissed_; }
	// Starts the closing animation. It continues from the present state if the popup is still opening.
	void Dismiss();
	void SetInteractable(bool state) { viewGroup->SetInteractable(state); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { playingSequence.Kill(); }

protected:
	// An override calls OpenAnimationFinished or CloseAnimationFinished at the end of its sequence.
	virtual Sequence PresentationSequence();
	virtual Sequence DismissSequence();

	Sequence DefaultOpenSequence();
	Sequence FadeInOpenSequence();
	Sequence SlidingOpenSequence();
	Sequence DefaultCloseSequence();
	Sequence SlidingCloseSequence();

	void OpenAnimationFinished() { isOpen_ = true; }
	void CloseAnimationFinished() { isDismissed_ = true; }

private:
	Sequence OpenWith(const Tween& movement);
	Sequence CloseWith(const Tween& movement, const Tween& fade);

	Tween playingSequence;
	bool isOpen_ = false;
	bool isDismissed_ = false;
};

} // namespace critters

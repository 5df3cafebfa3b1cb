#pragma once

#include "base/Enum.h"
#include "base/records/Members.h"
#include "engine/motion/Tween.h"
#include "engine/picture/Group.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"

// Default grows from the middle, for small popups. Sliding comes up from below, for whole screens.
ENUM(PopupMotion, Default, FadeIn, Sliding);

// The view of a popup. It starts its opening as soon as it is created and plays its closing when told to. The template
// chooses a `motion`; a view with one of its own overrides the two sequences. Whoever overrides List or OnCreated calls
// the one here.
class BaseAnimatedPopupView : public Component {
public:
	Ref<Group> viewGroup;
	PopupMotion motion = PopupMotion::Default;

	bool isOpen() const { return isOpen_; }
	bool isDismissed() const { return isDismissed_; }
	// From wherever the opening has come to.
	void Dismiss();
	void SetInteractable(bool state) { viewGroup->SetInteractable(state); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { playingSequence.Kill(); }

protected:
	// They end with OpenAnimationFinished and CloseAnimationFinished.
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

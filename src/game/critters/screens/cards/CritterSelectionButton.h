#pragma once

#include "base/events/BindableEvent.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class Button;
class Group;

// One of the choices for a first critter. An arrow invites a tap until any choice has been made.
class CritterSelectionButton final : public Component {
public:
	Ref<Object> cardParent; // where the critter's card goes

	void SetSelected() { FadeSelection(1); }
	void SetNotSelected() { FadeSelection(0); }
	IEventBinder<>& onPress();

	void List(Members& m) override;
	void OnDestroyed() override { selection.Kill(); }

private:
	void FadeSelection(float alpha);

	Ref<Group> selectedLayoutRoot;
	Ref<Group> emptySelectionArrow;
	Ref<Button> button;
	Tween selection;
};

#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Button;
class Group;
} // namespace velmora

namespace critters {

// One of the starter critters to choose from. An arrow is shown until the player selects one.
class CritterSelectionButton final : public Component {
public:
	Ref<Object> cardParent; // parent of the critter's card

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

} // namespace critters

#pragma once

#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// Base of the views in the tabs for the selected critter. A tab is hidden by the alpha of its group, so that it stays
// up to date.
class CharacterInfoBaseView : public Component {
public:
	bool stretchToParent = true;
	Ref<Group> canvasGroup;

	void List(Members& m) override { m("stretchToParent", stretchToParent)("canvasGroup", canvasGroup); }
	void OnCreated() override {
		Rectangle* rectangle = object().transform().rectangle();
		if (stretchToParent && rectangle) rectangle->Stretch();
	}
};

} // namespace critters

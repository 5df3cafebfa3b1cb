#pragma once

#include "engine/picture/Group.h"
#include "engine/scene/Object.h"
#include "engine/ui/Rectangle.h"

// The base of the views that tell about the selected critter. They are hidden by their group, so that they keep up to
// date while another tab is shown.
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

#pragma once

#include "game/ui/tabs/TabButton.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// A tab button with a separate label for the selected state.
class InfoTabButton final : public TabButton {
public:
	void SetSelected(bool isSelected) override {
		TabButton::SetSelected(isSelected);
		selectedLabel->SetText(label->text());
	}

	void List(Members& m) override {
		TabButton::List(m);
		m("selectedLabel", selectedLabel);
	}

private:
	Ref<Label> selectedLabel;
};

} // namespace critters

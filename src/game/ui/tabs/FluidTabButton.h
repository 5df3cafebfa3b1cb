#pragma once

#include "game/ui/tabs/TabButton.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/Row.h"
#include "velmora/engine/ui/SizeHint.h"

namespace critters {

// A tab button that widens while it is selected.
class FluidTabButton : public TabButton {
public:
	Ref<Rectangle> iconContainer;
	Ref<SizeHint> layoutElement;
	float expandedWidth = 0;
	float regularIconContainerSize = 0;
	float expandedIconContainerSize = 0;

	void SetSelected(bool isSelected) override;
	// Call once the row has all its buttons. Computes the width of the collapsed buttons, so that they and one expanded
	// button fill the row.
	void BakeLayout(Row& row);

	void List(Members& m) override;

private:
	Tween widthTween;
	bool isExpanded = false;
};

} // namespace critters

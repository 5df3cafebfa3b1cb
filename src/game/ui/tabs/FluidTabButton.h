#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/Row.h"
#include "engine/ui/SizeHint.h"
#include "game/ui/tabs/TabButton.h"

// A tab button that widens while it is selected.
class FluidTabButton : public TabButton {
public:
	Ref<Rectangle> iconContainer;
	Ref<SizeHint> layoutElement;
	float expandedWidth = 0;
	float regularIconContainerSize = 0;
	float expandedIconContainerSize = 0;

	void SetSelected(bool isSelected) override;
	// Once the row has all its buttons: takes the width at which one expanded tab and the others fill it exactly.
	void BakeLayout(Row& row);

	void List(Members& m) override;

private:
	Tween widthTween;
	bool isExpanded = false;
};

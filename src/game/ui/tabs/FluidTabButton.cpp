/*
 * Animates a tab button between a collapsed and an expanded width, together with its icon.
 * BakeLayout stores the collapsed width as the layout element's preferred width, and SetSelected
 * reads it back when the tab is deselected, so the row should be baked first.
 */
#include "game/ui/tabs/FluidTabButton.h"

#include "velmora/engine/motion/ComponentMotions.h"

namespace critters {

namespace {
constexpr double ResizeTime = 0.25; // seconds
}

void FluidTabButton::List(Members& m) {
	TabButton::List(m);
	m("iconContainer", iconContainer)("layoutElement", layoutElement)("expandedWidth", expandedWidth);
	m("regularIconContainerSize", regularIconContainerSize)("expandedIconContainerSize", expandedIconContainerSize);
}

void FluidTabButton::SetSelected(bool isSelected) {
	TabButton::SetSelected(isSelected);
	// Selecting a tab calls this on every button of the bar; those whose state stays the same must
	// not restart their animation.
	if (std::exchange(isExpanded, isSelected) == isSelected) return;
	const float width = isSelected ? expandedWidth : layoutElement->preferred().x;
	const float iconWidth = isSelected ? expandedIconContainerSize : regularIconContainerSize;
	widthTween.Kill();
	Sequence resize;
	resize.Append(MinimumTo(*layoutElement, {width, -1}, ResizeTime).SetEasing(Easing::OutCubic));
	resize.Join(SizeTo(*iconContainer, {iconWidth, iconContainer->height()}, ResizeTime).SetEasing(Easing::OutCubic));
	widthTween = resize;
}

void FluidTabButton::BakeLayout(Row& row) {
	// With 5 buttons, 960 of room, a spacing of 10 and an expanded width of 300, each of the 4
	// others gets (960 - 40 - 300) / 4 = 155.
	const auto others = static_cast<float>(row.object().children().size()) - 1;
	if (others < 1) return;
	const float room = row.object().transform().rectangle()->width() - row.padding.left - row.padding.right;
	const float width = (room - row.spacing * others - expandedWidth) / others;
	layoutElement->SetPreferred({width, layoutElement->preferred().y});
	layoutElement->SetMinimum({isExpanded ? expandedWidth : width, layoutElement->minimum().y});
}

} // namespace critters

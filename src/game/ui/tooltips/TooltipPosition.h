#pragma once

#include "engine/ui/Rectangle.h"

// Where a tooltip has to point so that it does not cover the element: the middle of its upper edge, on the screen.
inline Vector2 TooltipPositionAbove(const Rectangle& element) {
	const Rect area = element.screenArea();
	return {area.middle().x, area.top()};
}

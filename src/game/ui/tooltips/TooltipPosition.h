#pragma once

#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// The position at which a tooltip points at the element without covering it: the centre of its upper edge, in screen
// space.
inline Vector2 TooltipPositionAbove(const Rectangle& element) {
	const Rect area = element.screenArea();
	return {area.middle().x, area.top()};
}

} // namespace critters

#pragma once

#include "base/Enum.h"
#include "engine/math/Geometry.h"

// Where something stands in the room that it has.
ENUM(Alignment, TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight);

// As shares of the spare room: 0 is left or top, 1 right or bottom.
constexpr Vector2 ShareBefore(Alignment alignment) {
	return {static_cast<float>(static_cast<int>(alignment) % 3) / 2,
		static_cast<float>(static_cast<int>(alignment) / 3) / 2};
}

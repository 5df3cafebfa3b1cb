#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/math/Geometry.h"

namespace velmora {

// Where content is placed within a larger area.
ENUM(Alignment, TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight);

// The fraction of the spare space that lies before the content: 0 is left or top, 1 right or bottom.
constexpr Vector2 ShareBefore(Alignment alignment) {
	return {static_cast<float>(static_cast<int>(alignment) % 3) / 2,
		static_cast<float>(static_cast<int>(alignment) / 3) / 2};
}

} // namespace velmora

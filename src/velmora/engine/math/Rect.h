#pragma once

#include "velmora/engine/math/Geometry.h"

namespace velmora {

// An axis-aligned rectangle: its lower left corner and its size.
struct Rect {
	float left = 0;
	float bottom = 0;
	float width = 0;
	float height = 0;

	bool operator==(const Rect&) const = default;
	float right() const { return left + width; }
	float top() const { return bottom + height; }
	Vector2 size() const { return {width, height}; }
	Vector2 middle() const { return {left + width / 2, bottom + height / 2}; }
	bool Contains(Vector2 point) const {
		return point.x >= left && point.x < right() && point.y >= bottom && point.y < top();
	}
};

} // namespace velmora

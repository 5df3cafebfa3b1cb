#pragma once

#include "velmora/engine/math/Geometry.h"

namespace velmora {

// The two points of the parent's rectangle that an object is anchored to, as fractions from its lower left corner.
struct Anchors {
	Vector2 min{0.5f, 0.5f};
	Vector2 max{0.5f, 0.5f};

	bool operator==(const Anchors&) const = default;
	std::string ToText() const;
};

// "left bottom right top", or "x y" for a single point.
bool TryParse(std::string_view text, Anchors& anchors);

} // namespace velmora

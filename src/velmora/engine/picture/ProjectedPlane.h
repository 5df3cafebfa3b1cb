#pragma once

#include "velmora/engine/math/Geometry.h"

namespace velmora {

// A 2D coordinate system projected to the screen, in homogeneous coordinates: the screen position is x / z, y / z. In
// the interface z is 1; through a camera it is the depth. Everything flat is drawn in such a plane: sprites, glyphs,
// particles.
struct ProjectedPlane {
	Vector3 x{1, 0, 0};
	Vector3 y{0, 1, 0};
	Vector3 origin{0, 0, 1};

	Vector3 At(float right, float up) const {
		return {
			x.x * right + y.x * up + origin.x, x.y * right + y.y * up + origin.y, x.z * right + y.z * up + origin.z};
	}
	Vector3 At(Vector2 point) const { return At(point.x, point.y); }
	// A child coordinate system within this plane, given by its origin and axes.
	ProjectedPlane Inner(Vector2 origin, Vector2 right, Vector2 up) const {
		return {x * right.x + y * right.y, x * up.x + y * up.y, At(origin)};
	}
	ProjectedPlane Scaled(float scale) const { return {x * scale, y * scale, origin}; }
	// Screen units per local unit, at the origin.
	float Scale() const;
};

} // namespace velmora

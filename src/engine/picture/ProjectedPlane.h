#pragma once

#include "engine/math/Geometry.h"

// A flat place as the screen sees it: x and y in units times the distance, z the distance itself. In the interface the
// distance is 1; seen through a camera, points farther away are divided by more. Whatever is flat can be drawn by it:
// pictures, letters, particles.
struct ProjectedPlane {
	Vector3 x{1, 0, 0};
	Vector3 y{0, 1, 0};
	Vector3 origin{0, 0, 1};

	Vector3 At(float right, float up) const {
		return {
			x.x * right + y.x * up + origin.x, x.y * right + y.y * up + origin.y, x.z * right + y.z * up + origin.z};
	}
	Vector3 At(Vector2 point) const { return At(point.x, point.y); }
	// A sheet that lies in this one: where its origin is and where its axes point.
	ProjectedPlane Inner(Vector2 place, Vector2 right, Vector2 up) const {
		return {x * right.x + y * right.y, x * up.x + y * up.y, At(place)};
	}
	ProjectedPlane Scaled(float scale) const { return {x * scale, y * scale, origin}; }
	// Units of the screen for each of its own, about its origin.
	float Scale() const;
};

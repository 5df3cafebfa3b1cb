#pragma once

#include "velmora/engine/motion/Easing.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

// An arc between two points: a quadratic Bezier curve whose control point lies above the middle.
class SimpleSplinePath {
public:
	// The limits for a random arc.
	struct Variation {
		float minHeight = 1;
		float maxHeight = 3;
		float horizontalVariation = 1;
		int resolution = 10;
	};

	SimpleSplinePath(const Vector3& start, const Vector3& end, float height = 2, int resolution = 10);

	// The point at t, which is clamped to 0 to 1.
	Vector3 GetPoint(float t) const;
	// Samples the curve: as many points as the resolution says, both ends included.
	std::vector<Vector3> GetPoints() const;

	static std::vector<Vector3> CreateRandomPath(const Vector3& start, const Vector3& end, const Variation& variation);
	// Moves an object along a random arc. Here heights and horizontalVariation are fractions of the screen's width.
	static Tween PathTween(Object& target, const Vector3& start, const Vector3& end, double duration,
		Variation variation = {0.1f, 0.4f, 0.25f, 5}, Easing easeType = Easing::InOutSine);

private:
	std::array<Vector3, 3> points; // start, control, end
	int resolution;
};

} // namespace critters

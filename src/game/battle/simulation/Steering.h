#pragma once

#include "velmora/engine/math/Geometry.h"

namespace critters {

// Moves a point towards a goal by at most `reach`, without overshooting.
inline Vector3 MoveTowards(const Vector3& from, const Vector3& goal, float reach) {
	const Vector3 way = goal - from;
	const float distance = way.length();
	return distance <= reach ? goal : from + way * (reach / distance);
}

// The point below a position, on the ground.
inline Vector3 OnGround(const Vector3& position) { return {position.x, 0, position.z}; }

} // namespace critters

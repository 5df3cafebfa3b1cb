#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/engine/math/Geometry.h"

namespace velmora {

// An axis-aligned bounding box (AABB), given by its centre and size: the reach of an area skill.
struct Box {
	Vector3 middle;
	Vector3 size;

	// Points on its faces count as inside.
	bool Contains(const Vector3& point) const {
		const Vector3 away = point - middle;
		return std::abs(away.x) * 2 <= size.x && std::abs(away.y) * 2 <= size.y && std::abs(away.z) * 2 <= size.z;
	}

	void List(Members& m) { m("middle", middle)("size", size); }
};

} // namespace velmora

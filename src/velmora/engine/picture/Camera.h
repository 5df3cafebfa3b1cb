#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {

// The perspective camera of the world, at its object's position and looking along its +z. It shows the same width at
// any aspect ratio. While it is disabled the world is not drawn; everything else goes on, and points can still be
// projected.
class Camera : public Component {
public:
	// The camera that the world is drawn with: the last one created, or null.
	static Camera* Main();

	Vector3 forward() const;
	// Projects a world point to screen coordinates. The result's z is 0.
	Vector3 ToScreen(const Vector3& point) const;
	// The view-projection matrix. It maps a world point to its screen position times its depth and, as z, the depth
	// itself: the distance along the forward direction.
	Affine3 view() const;

	void List(Members& m) override;
	void OnCreated() override;

private:
	float field = 30; // vertical field of view in degrees, for a screen 1920 high
};

} // namespace velmora

#pragma once

#include "engine/math/Geometry.h"
#include "engine/scene/Component.h"

// The eye through which the world is seen, at its object's place and looking along its +z. Whatever the window's shape,
// it shows the same width. While it is switched off the world is not drawn; everything else goes on, and points can
// still be found on the screen.
class Camera : public Component {
public:
	// The one that the world is drawn with, or null: the last that was made.
	static Camera* Main();

	Vector3 forward() const;
	// Where a point of the world is seen on the screen. Its z is 0.
	Vector3 ToScreen(const Vector3& point) const;
	// Takes a point of the world to its place on the screen times its distance, and, as z, the distance itself: how far
	// it lies away along the forward direction.
	Affine3 view() const;

	void List(Members& m) override;
	void OnCreated() override;

private:
	float field = 30; // degrees from the lower to the upper edge of a screen 1920 high
};

/*
 * Projects points of the scene onto the screen for the camera created last. view() builds a map
 * whose result still has to be divided by its z, the distance ahead of the camera, and ToScreen
 * does that division.
 */
#include "velmora/engine/picture/Camera.h"

#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/Object.h"

#include <cmath>
#include <numbers>

namespace velmora {

namespace {

// The scene that is torn down takes its camera with it.
Ref<Camera> main;

} // namespace

Camera* Camera::Main() { return main.get(); }

void Camera::OnCreated() { main = this; }

void Camera::List(Members& m) { m("field", field); }

Vector3 Camera::forward() const { return object().transform().worldRotation() * Vector3(0, 0, 1); }

Affine3 Camera::view() const {
	const Transform& transform = object().transform();
	const Quaternion turn = transform.worldRotation();
	const Vector3 right = turn * Vector3(1, 0, 0);
	const Vector3 up = turn * Vector3(0, 1, 0);
	const Vector3 ahead = turn * Vector3(0, 0, 1);
	// How many pixels a sideways offset equal to the distance takes. With a field of 90 degrees it
	// is half of LowestHeight. As that height is fixed, a higher screen shows more instead of
	// enlarging the picture.
	const float reach = Screen::LowestHeight / 2 / std::tan(field / 2 * std::numbers::pi_v<float> / 180);
	const float middleX = Screen::width() / 2;
	const float middleY = Screen::height() / 2;
	const auto seen = [&](const Vector3& direction) {
		const float distance = Dot(direction, ahead);
		// The middle is multiplied by the distance so that it survives the later division: x / z
		// is middleX + reach * right / distance. With reach 320, a point 1 to the right and 2
		// ahead lands 160 pixels right of the middle.
		return Vector3(middleX * distance + reach * Dot(direction, right),
			middleY * distance + reach * Dot(direction, up), distance);
	};
	// The mapping is linear, so the images of the three axes describe it, and that of the negated
	// position moves the camera to the origin.
	return {seen({1, 0, 0}), seen({0, 1, 0}), seen({0, 0, 1}), seen(-transform.worldPosition())};
}

Vector3 Camera::ToScreen(const Vector3& point) const {
	const Vector3 seen = view().Point(point);
	// A point level with the camera has no place on the screen, and dividing by its zero distance
	// is avoided.
	return seen.z == 0 ? Vector3() : Vector3(seen.x / seen.z, seen.y / seen.z);
}

} // namespace velmora

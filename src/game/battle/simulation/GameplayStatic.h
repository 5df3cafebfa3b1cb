#pragma once

#include "velmora/engine/picture/Camera.h"

namespace critters {

// Global access to the scene's camera, for objects in a battle that are not given a reference.
struct GameplayStatic {
	// Set by the game's scene. Tests false when that scene has ended.
	inline static Ref<Camera> mainCameraInstance;

	// A small offset towards the camera, which draws an effect in front of the object that it would intersect.
	static Vector3 TowardsCamera() { return mainCameraInstance ? mainCameraInstance->forward() * -0.1f : Vector3(); }
};

} // namespace critters

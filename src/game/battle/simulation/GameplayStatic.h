#pragma once

#include "engine/picture/Camera.h"

// What battle objects need of the game's scene without being handed it.
struct GameplayStatic {
	// Set by the game's scene; it tests false once that has ended.
	inline static Ref<Camera> mainCameraInstance;

	// The small step towards the viewer that brings an effect in front of what it covers.
	static Vector3 TowardsCamera() { return mainCameraInstance ? mainCameraInstance->forward() * -0.1f : Vector3(); }
};

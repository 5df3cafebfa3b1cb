/*
 * Scrolls three groups of layers to the left by the frame time, at 2, 1.5 and 1 times the given
 * speed. Each layer wraps on its own, and in cinematic mode a call to Move changes nothing.
 */
#include "game/battle/scenery/ParallaxBGController.h"

#include "velmora/engine/Time.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

namespace {

constexpr float ForegroundPace = 2;
constexpr float MiddlegroundPace = 1.5f;

} // namespace

void ParallaxBGController::List(Members& m) {
	m("limit", limit)("xSize", xSize);
	m("foregrounds", foregrounds)("middlegrounds", middlegrounds)("backgrounds", backgrounds);
}

void ParallaxBGController::Move(float speed) {
	if (isInCinematicMode) return;
	const float distance = speed * static_cast<float>(Clock().frameTime);
	MoveLayers(foregrounds, ForegroundPace * distance);
	MoveLayers(middlegrounds, MiddlegroundPace * distance);
	MoveLayers(backgrounds, distance);
}

void ParallaxBGController::MoveLayers(const std::vector<Ref<Object>>& layers, float distance) const {
	for (const Ref<Object>& layer : layers) {
		Vector3 position = layer->transform().position();
		position.x -= distance;
		// Adding the jump keeps the overshoot: with the default values, -73.5 becomes 72.5.
		if (position.x < limit) position.x += 2 * xSize;
		layer->transform().SetPosition(position);
	}
}

} // namespace critters

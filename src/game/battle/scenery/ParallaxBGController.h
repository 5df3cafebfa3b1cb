#pragma once

#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

// Parallax scrolling for a background of separate objects. The layers move at three different speeds and wrap around
// when they leave the view. The owner calls Move once a frame.
class ParallaxBGController : public Component {
public:
	float limit = -73; // the local x at which a layer wraps around
	float xSize = 73;  // half of the distance by which it then jumps
	std::vector<Ref<Object>> foregrounds;
	std::vector<Ref<Object>> middlegrounds;
	std::vector<Ref<Object>> backgrounds;

	// Stops the scrolling.
	void SetCinematicMode(bool on) { isInCinematicMode = on; }
	// speed applies to the background; nearer layers move faster.
	void Move(float speed);

	void List(Members& m) override;

private:
	void MoveLayers(const std::vector<Ref<Object>>& layers, float distance) const;

	bool isInCinematicMode = false;
};

} // namespace critters

#pragma once

#include "engine/scene/ReferenceDescriptor.h"

// Parallax scrolling for a backdrop made of single objects: three groups of layers pass at different speeds, and a
// layer that has left the view comes round again. Whoever scrolls the scene calls Move once a frame.
class ParallaxBGController : public Component {
public:
	float limit = -73; // the local x below which a layer wraps
	float xSize = 73;  // half of the way that it then jumps
	std::vector<Ref<Object>> foregrounds;
	std::vector<Ref<Object>> middlegrounds;
	std::vector<Ref<Object>> backgrounds;

	// Freezes it.
	void SetCinematicMode(bool on) { isInCinematicMode = on; }
	// The speed is that of the backgrounds.
	void Move(float speed);

	void List(Members& m) override;

private:
	void MoveLayers(const std::vector<Ref<Object>>& layers, float distance) const;

	bool isInCinematicMode = false;
};

#pragma once

#include "engine/picture/Visual.h"

// Keeps everything below its object together in the world's order of drawing, as if all of it stood where the object
// stands: the layers of a fighter sort by its feet. A positive nearness brings it in front of what stands at the same
// place.
class DepthGroup : public Visual {
public:
	float nearness() const { return nearness_; }
	void SetNearness(float nearness) { nearness_ = nearness; }

	void List(Members& m) override;
	void Surround(Painter& painter) override;

private:
	float nearness_ = 0;
};

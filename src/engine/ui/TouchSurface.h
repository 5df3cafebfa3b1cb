#pragma once

#include "engine/math/Geometry.h"

// Something that catches touches: a picture, a text, an invisible area. Groups, masks and the order of drawing are
// looked at by whoever searches for the topmost one.
class ITouchSurface {
public:
	// Whether it takes touches at all now, and has something at this place of the screen.
	virtual bool TakesTouch(Vector2 screenPoint) const = 0;

protected:
	~ITouchSurface() = default;
};

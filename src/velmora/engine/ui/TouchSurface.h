#pragma once

#include "velmora/engine/math/Geometry.h"

namespace velmora {

// A target of hit tests: an image, a text, an invisible area. Groups, masks and the drawing order are handled by
// TopmostTouch.
class ITouchSurface {
public:
	// Whether it currently takes touches and covers this screen point.
	virtual bool TakesTouch(Vector2 screenPoint) const = 0;

protected:
	~ITouchSurface() = default;
};

} // namespace velmora

#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/picture/Visual.h"

namespace velmora {

// Clips its object's descendants to the object's rectangle, under any rotation.
class Mask : public Visual {
public:
	// Whether the graphics of its own object are drawn.
	bool showsItself() const { return showsItself_; }
	void SetShowsItself(bool shows) { showsItself_ = shows; }

	// For hit tests: what lies outside takes no touches.
	bool Contains(Vector2 screenPoint) const;

	void List(Members& m) override;
	void Surround(Painter& painter) override;

private:
	bool showsItself_ = true;
};

} // namespace velmora

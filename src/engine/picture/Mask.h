#pragma once

#include "engine/math/Geometry.h"
#include "engine/picture/Visual.h"

// Cuts everything below its object to the object's rectangle, however both are turned.
class Mask : public Visual {
public:
	// Whether the pictures of its own object are drawn.
	bool showsItself() const { return showsItself_; }
	void SetShowsItself(bool shows) { showsItself_ = shows; }

	// What lies outside takes no touches.
	bool Contains(Vector2 screenPoint) const;

	void List(Members& m) override;
	void Surround(Painter& painter) override;

private:
	bool showsItself_ = true;
};

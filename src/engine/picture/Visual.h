#pragma once

#include "engine/scene/Component.h"

class Painter;

// Whatever has a part in drawing. Once a frame the tree is walked from its top: parents before children, earlier
// siblings before later ones, and each object asks its visuals.
class Visual : public Component {
public:
	// Sets what holds for its own object and all below: alpha, masks, order.
	virtual void Surround(Painter&) {}
	virtual void Draw(Painter&) {}
};

#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {

class Painter;

// Base class of the components that take part in drawing. Once per frame SceneDrawing traverses the tree, parents
// before children and siblings in order, and calls each object's visuals.
class Visual : public Component {
public:
	// Changes the painter's state for its own object and all descendants: alpha, clipping, sorting order.
	virtual void Surround(Painter&) {}
	virtual void Draw(Painter&) {}
};

} // namespace velmora

#pragma once

#include "velmora/engine/picture/Painter.h"

namespace velmora {

class Object;
class Visual;

// The render traversal: walks all scenes and lets every active Visual paint. Objects under a canvas are drawn as
// interface, the others as the world that the main camera sees.
class SceneDrawing {
public:
	void Paint(Painter& painter);

private:
	void Visit(Painter& painter, const Object& object);

	std::vector<Visual*> visuals; // a stack, reused to avoid allocations
};

} // namespace velmora

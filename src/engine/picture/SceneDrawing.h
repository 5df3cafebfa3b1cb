#pragma once

#include "engine/picture/Painter.h"

class Object;
class Visual;

// Walks through all scenes and has everything active painted: objects below a canvas as interface, the others as the
// world that the main camera sees.
class SceneDrawing {
public:
	void Paint(Painter& painter);

private:
	void Visit(Painter& painter, const Object& object);

	std::vector<Visual*> visuals; // of the objects on the way down to the present one
};

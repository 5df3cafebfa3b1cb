#pragma once

#include <string>
#include <vector>

namespace velmora {
class Object;
}

// One kind of content that ./preview can show: its name on the command line, its help text and the function that shows
// it.
struct Kind {
	const char* name;
	const char* shows;
	// Instantiates interface content below the canvas, and world content in the active scene.
	void (*show)(const std::string& name, Object& canvas);
};

const std::vector<Kind>& Kinds();

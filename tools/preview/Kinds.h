#pragma once

#include <string>
#include <vector>

class Object;

// One kind of content that can be looked at.
struct Kind {
	const char* name;
	const char* shows;
	// Places it below the interface's canvas. Whatever stands in the world goes into the active scene.
	void (*show)(const std::string& name, Object& canvas);
};

const std::vector<Kind>& Kinds();

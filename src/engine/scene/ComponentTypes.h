#pragma once

#include "engine/scene/Component.h"

// The component classes that templates can name. Each feature adds its own in one function, called from one list.
class ComponentTypes {
public:
	template<class T>
	static void Add(const char* name) {
		Add(name, ComponentTypeOf<T>());
	}
	// Null when there is none of this name.
	static const ComponentType* Find(std::string_view name);

private:
	static void Add(const char* name, ComponentType& type);
};

#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {

// The registry of the component classes that templates can name. Each feature adds its own in one function, called from
// one list.
class ComponentTypes {
public:
	template<class T>
	static void Add(const char* name) {
		Add(name, ComponentTypeOf<T>());
	}
	// Null when there is none of this name.
	static const ComponentType* Find(std::string_view name);

	// Lets templates write the fields of T as attributes of another component's element, the host's. The first such
	// attribute adds a T to the object. This is how a higher layer extends a component that cannot know it.
	template<class T>
	static void AddCompanion(const char* host) {
		AddCompanion(host, ComponentTypeOf<T>());
	}
	// The host's companion that has this field, or null.
	static const ComponentType* FindCompanion(std::string_view host, std::string_view field);

private:
	static void AddCompanion(const char* host, const ComponentType& type);
	static void Add(const char* name, ComponentType& type);
};

} // namespace velmora

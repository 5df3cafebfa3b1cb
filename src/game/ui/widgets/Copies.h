#pragma once

#include "velmora/engine/scene/Object.h"

namespace critters {

// Repeated elements: a view has one inactive sample in its template, and adds an active copy for each entry of a list.
inline Object& AddCopy(const Object& sample, Object& parent) {
	Object& copy = sample.Copy(&parent);
	copy.SetActive(true);
	return copy;
}

template<std::derived_from<Component> T>
T& AddCopy(const T& sample, Object& parent) {
	return *AddCopy(sample.object(), parent).template Find<T>();
}

} // namespace critters

#pragma once

#include "engine/scene/Object.h"

// For lists of like things: a view keeps one inactive sample in its template and adds an active copy for each entry.
inline Object& AddCopy(const Object& sample, Object& parent) {
	Object& copy = sample.Copy(&parent);
	copy.SetActive(true);
	return copy;
}

template<std::derived_from<Component> T>
T& AddCopy(const T& sample, Object& parent) {
	return *AddCopy(sample.object(), parent).template Find<T>();
}

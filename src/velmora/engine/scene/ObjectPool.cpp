/*
 * Reuses objects through a stack of weak references: Get takes from its end and falls back on
 * make, Release puts back, and Dispose destroys the rest.
 */
#include "velmora/engine/scene/ObjectPool.h"

#include "velmora/base/Exception.h"

#include <algorithm>

namespace velmora {

Object& ObjectPool::Get() {
	while (!free.empty()) {
		Object* object = free.back().get();
		free.pop_back();
		// It may have been destroyed with its scene.
		if (!object) continue;
		object->SetActive(true);
		return *object;
	}
	return make();
}

void ObjectPool::Release(Object& object) {
	if (std::find(free.begin(), free.end(), Ref<Object>(&object)) != free.end()) {
		throw InvalidOperationException("The object " + object.name() + " was released twice");
	}
	// With a maximum of 2 and two objects waiting, a third is destroyed.
	if (static_cast<int>(free.size()) >= maximum) return object.Destroy();
	object.SetActive(false);
	free.push_back(&object);
}

void ObjectPool::Dispose() {
	for (const auto& object : std::exchange(free, {})) {
		if (object) object->Destroy();
	}
}

} // namespace velmora

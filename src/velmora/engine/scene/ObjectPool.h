#pragma once

#include "velmora/engine/scene/Object.h"

namespace velmora {

// An object pool, last in, first out. Released objects are deactivated and stay where they are; those beyond the
// maximum are destroyed. Disposing the pool destroys what it holds, even objects that survive scene loads.
class ObjectPool : public Owned, public IDisposable {
public:
	ObjectPool(std::function<Object&()> make, int maximum) : make(std::move(make)), maximum(maximum) {}
	~ObjectPool() override { ObjectPool::Dispose(); }

	// Activates a pooled object, or creates one when none is left.
	Object& Get();
	// Throws when the object is in the pool already.
	void Release(Object& object);
	// Destroys the objects in the pool. Disposing twice is harmless.
	void Dispose() override;

	std::size_t size() const { return free.size(); }

private:
	std::function<Object&()> make;
	int maximum;
	std::vector<Ref<Object>> free;
};

} // namespace velmora

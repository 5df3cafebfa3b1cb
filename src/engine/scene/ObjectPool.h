#pragma once

#include "engine/scene/Object.h"

// Keeps objects for reuse, last released first out. Released objects sleep, switched off, where they are. What exceeds
// the maximum is destroyed. Objects that survive scene loads are destroyed with the pool.
class ObjectPool : public Owned, public IDisposable {
public:
	ObjectPool(std::function<Object&()> make, int maximum) : make(std::move(make)), maximum(maximum) {}
	~ObjectPool() override { ObjectPool::Dispose(); }

	// Switched on. Made anew when none is left.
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

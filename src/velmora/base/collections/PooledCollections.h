#pragma once

#include "velmora/base/Owned.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/collections/OrderedSet.h"

namespace velmora {

// Borrows a collection from an object pool and returns it, cleared, when disposed or destroyed, so that frequent
// computations do not allocate. Main thread only.
template<class Collection>
class PooledCollection : public IDisposable {
public:
	PooledCollection() {
		auto& free = Free();
		if (free.empty()) return;
		collection = std::move(free.back());
		free.pop_back();
	}
	PooledCollection(PooledCollection&& other) noexcept
		: collection(std::move(other.collection)), lent(std::exchange(other.lent, false)) {}
	~PooledCollection() override { PooledCollection::Dispose(); }

	void Dispose() override {
		if (!std::exchange(lent, false)) return;
		if constexpr (requires { collection.clear(); })
			collection.clear();
		else
			collection.Clear();
		Free().push_back(std::move(collection));
	}

	operator Collection&() { return collection; }

protected:
	Collection collection;

private:
	// Lives as long as the process: what it holds is empty and belongs to no run of the game.
	static std::vector<Collection>& Free() {
		static std::vector<Collection> free;
		return free;
	}

	bool lent = true;
};

// A pooled list.
template<class T>
class DisposableListWrapper : public PooledCollection<std::vector<T>> {
public:
	DisposableListWrapper() = default;
	explicit DisposableListWrapper(std::size_t size) { this->collection.resize(size); }
	std::vector<T>& list() { return this->collection; }
};

// A pooled set.
template<class T>
class DisposableHashsetWrapper : public PooledCollection<OrderedSet<T>> {
public:
	OrderedSet<T>& hashSet() { return this->collection; }
};

// A pooled map.
template<class Key, class Value>
class DisposableDictionaryWrapper : public PooledCollection<OrderedMap<Key, Value>> {
public:
	OrderedMap<Key, Value>& dictionary() { return this->collection; }
};

} // namespace velmora

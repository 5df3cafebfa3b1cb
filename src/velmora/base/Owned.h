#pragma once

#include <memory>
#include <utility>

namespace velmora {

// An object whose work and subscriptions can be ended explicitly. Disposing frees no memory: the object lives until its
// last owner releases it, and its getters keep working.
class IDisposable {
public:
	virtual ~IDisposable() = default;
	virtual void Dispose() = 0;
};

// Base class of everything that has an identity: services, caches, controllers, popups, components. Such an object is
// held by std::shared_ptr and created by Make, which defers its deletion to the end of the frame in which the last
// reference was dropped. So a popup may release itself inside its own button's click handler, and the code still
// running there stays valid.
class Owned : public std::enable_shared_from_this<Owned> {
public:
	Owned();
	virtual ~Owned();
	Owned(const Owned&) = delete;
	Owned& operator=(const Owned&) = delete;

	// A liveness flag: tells others whether this object still exists. Unlike a weak_ptr, it works during construction
	// too.
	struct Life {
		Owned* owner;
		std::weak_ptr<Owned> holders = {}; // set once a shared_ptr owns it
	};
	const std::shared_ptr<Life>& life();

	static int liveCount();

	// The deleter of Make.
	static void Release(Owned* object);
	// Frees what was released since the last call. The frame loop calls it when a frame ends.
	static void FreeReleased();

private:
	std::shared_ptr<Life> life_;
};

// Keeps the owner of a handler alive while the handler runs. It is false when the owner is gone.
class OwnerHold {
public:
	explicit OwnerHold(const std::shared_ptr<Owned::Life>& life);
	explicit operator bool() const { return exists; }

private:
	std::shared_ptr<Owned> hold;
	bool exists = false;
};

template<class T>
std::shared_ptr<T> Held(T* object) {
	Owned* owned = object;
	return std::shared_ptr<T>(std::shared_ptr<Owned>(owned, &Owned::Release), object);
}

template<class T, class... Arguments>
std::shared_ptr<T> Make(Arguments&&... arguments) {
	return Held(new T(std::forward<Arguments>(arguments)...));
}

// A typed shared_from_this, for use inside an object's own member functions.
template<class T>
std::shared_ptr<T> SharedFrom(T* object) {
	return std::shared_ptr<T>(object->shared_from_this(), object);
}

template<class T>
std::weak_ptr<T> WeakFrom(T* object) {
	return SharedFrom(object);
}

} // namespace velmora

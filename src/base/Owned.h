#pragma once

#include <memory>
#include <utility>

// Something whose work can be ended. Its memory lives on until the last holder lets go, and its getters keep working.
class IDisposable {
public:
	virtual ~IDisposable() = default;
	virtual void Dispose() = 0;
};

// Base of everything that has an identity: services, caches, controllers, popups, components. Such an object is held by
// std::shared_ptr and made by Make, which lets its memory live to the end of the frame in which the last holder let go:
// a popup may drop itself inside its own button's click, and the code that is still running there stays valid.
class Owned : public std::enable_shared_from_this<Owned> {
public:
	Owned();
	virtual ~Owned();
	Owned(const Owned&) = delete;
	Owned& operator=(const Owned&) = delete;

	// Tells others whether this object still exists, also before its constructor has ended.
	struct Life {
		Owned* owner;
		std::weak_ptr<Owned> holders = {}; // once somebody holds it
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

// The shared pointer that holds an object, for use inside its own members.
template<class T>
std::shared_ptr<T> SharedFrom(T* object) {
	return std::shared_ptr<T>(object->shared_from_this(), object);
}

template<class T>
std::weak_ptr<T> WeakFrom(T* object) {
	return SharedFrom(object);
}

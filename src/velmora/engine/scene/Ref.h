#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace velmora {

// What a Ref can refer to: an object of the scene or one of its components.
class Entity {
public:
	Entity();
	virtual ~Entity();
	Entity(const Entity&) = delete;
	Entity& operator=(const Entity&) = delete;

	// False from the moment it is destroyed, although its memory stays to the end of the frame.
	bool exists() const { return generations[slot] == generation; }

protected:
	// Makes every reference to this test false.
	void EndReferences();

private:
	friend class RefBase;
	friend class TreeCopy;

	// A generation counter per slot, incremented when its entity is destroyed. The table belongs to the process, so
	// that a reference kept over a restart stays false.
	static std::uint32_t* generations;

	std::uint32_t slot;
	std::uint32_t generation;
	// While a tree is being copied: this entity's clone.
	mutable Entity* copy = nullptr;
};

// The type-erased part of Ref: a generational handle, made of a slot and its generation, beside the raw pointer.
class RefBase {
public:
	explicit operator bool() const { return target && Entity::generations[slot] == generation; }
	friend bool operator==(const RefBase& left, const RefBase& right) {
		return left.slot == right.slot && left.generation == right.generation;
	}

	friend std::uint64_t KeyHash(const RefBase& ref) { return std::uint64_t{ref.slot} << 32 | ref.generation; }

	// Type-erased assignment: takes the target, already cast to the reference's class, and the entity that it belongs
	// to.
	void Point(void* newTarget, const Entity* entity) {
		target = newTarget;
		slot = entity ? entity->slot : 0;
		generation = entity ? entity->generation : 0;
	}
	Entity* entity() const;

protected:
	RefBase() = default;
	RefBase(void* target, const Entity* entity) { Point(target, entity); }
	[[noreturn]] static void ThrowDestroyed();

	void* target = nullptr;
	std::uint32_t slot = 0;
	std::uint32_t generation = 0;
};

// A weak reference to a scene object or component, also through an interface that it implements. It tests false as soon
// as the target is destroyed. Dereferencing it then throws, so that a late task ends with a log line and not a crash.
template<class T>
class Ref : public RefBase {
public:
	Ref() = default;
	Ref(std::nullptr_t) {}
	template<class U>
		requires std::is_convertible_v<U*, T*>
	Ref(U* object) : RefBase(static_cast<T*>(object), EntityOf(object)) {}
	template<class U>
		requires(std::is_convertible_v<U*, T*> && !std::is_same_v<T, U>)
	Ref(const Ref<U>& other) : Ref(other.get()) {}

	// Null when the target is gone.
	T* get() const { return *this ? static_cast<T*>(target) : nullptr; }
	T* operator->() const { return &**this; }
	T& operator*() const {
		if (!*this) ThrowDestroyed();
		return *static_cast<T*>(target);
	}

private:
	template<class U>
	static const Entity* EntityOf(U* object) {
		if constexpr (std::is_convertible_v<U*, const Entity*>)
			return object;
		else
			return dynamic_cast<const Entity*>(object);
	}
};

} // namespace velmora

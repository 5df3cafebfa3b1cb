#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/scene/Ref.h"

namespace velmora {

class Component;
class Object;

// Run-time type information for a component class: its factory, its fields and which callbacks it overrides.
class ComponentType {
public:
	enum Callback : unsigned { Update = 1, LateUpdate = 2, Started = 4 };

	std::string_view name;  // as templates write it; empty when no template uses the class
	Component* (*make)();
	unsigned callbacks;
	void (*inject)(Component& component, Scope& scope);  // null when it needs no services

	// The fields, with offsets relative to the Component.
	const MemberTable& members() const;

	// A cached dynamic_cast: the component as another class or interface, or null. Each pair of classes is cast only
	// once.
	struct Cast {
		void* (*from)(Component& component);
		int number;
	};
	void* As(Component& component, const Cast& cast) const;

private:
	mutable std::unique_ptr<MemberTable> table;
	mutable std::vector<std::ptrdiff_t> offsets;  // by the number of the cast
};

int NextCastNumber();

template<class T>
const ComponentType::Cast& CastTo() {
	static const ComponentType::Cast cast{
		[](Component& component) -> void* { return dynamic_cast<T*>(&component); }, NextCastNumber()};
	return cast;
}

// Base class of the behaviours attached to a scene object. A component is created with its object's tree or added
// later, and lives as long as the object does. Its callbacks must be public. For dependency injection, declare a
// function `void Injected(WalletService& wallet, ...)`.
class Component : public Owned, public Entity {
public:
	// Throws when the object is gone, as it may be for a task that outlived it.
	Object& object() const {
		if (!object_) ThrowGone();
		return *object_;
	}

	// Declares the fields that templates set and Object::Copy copies.
	virtual void List(Members&) {}

	// Injection for a base class, whose `Injected` a derived class would hide. It runs before the derived class's.
	virtual void OnInjected(Scope&) {}
	// Once, when the whole tree that the component came with exists, also while it is inactive.
	virtual void OnCreated() {}
	// Each time it becomes active or inactive.
	virtual void OnEnabled() {}
	virtual void OnDisabled() {}
	// Once, in the first frame that finds it active, before its first update.
	virtual void OnStarted() {}
	virtual void OnUpdate() {}
	// After everything has moved.
	virtual void OnLateUpdate() {}
	// Its object, or an ancestor, was given another parent.
	virtual void OnReparented() {}
	// Once, at the end of the frame in which it was destroyed. References to it are false by then.
	virtual void OnDestroyed() {}

	// The app pauses (true) or resumes (false), and is about to end.
	virtual void OnPause(bool) {}
	virtual void OnQuit() {}

	// Its own enabled flag. It is active when it is enabled and its object is active.
	void SetEnabled(bool enabled);
	bool enabled() const { return switchedOn; }
	bool isActive() const { return active; }

	const ComponentType& type() const { return *type_; }

private:
	friend class Object;
	friend class TemplateReader;
	friend class TreeCopy;
	friend class World;

	[[noreturn]] static void ThrowGone();
	// What a callback throws is logged with the object's path, and the game goes on.
	template<class Function>
	bool Guard(const char* callback, Function&& function) noexcept {
		try {
			function();
			return true;
		} catch (...) {
			ReportFailure(callback);
			return false;
		}
	}
	void ReportFailure(const char* callback) const;

	Object* object_ = nullptr;
	const ComponentType* type_ = nullptr;
	int updateIndex = -1;
	int lateUpdateIndex = -1;
	bool switchedOn = true;
	bool active = false;
	bool injected = false;
	bool created = false;
	bool started = false;
	bool waitsForStart = false;
};

template<class T>
ComponentType& ComponentTypeOf() {
	static ComponentType type = [] {
		ComponentType made{};
		made.make = []() -> Component* { return new T(); };
		if (!std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>) made.callbacks |= ComponentType::Update;
		if (!std::is_same_v<decltype(&T::OnLateUpdate), void (Component::*)()>)
			made.callbacks |= ComponentType::LateUpdate;
		if (!std::is_same_v<decltype(&T::OnStarted), void (Component::*)()>) made.callbacks |= ComponentType::Started;
		constexpr bool hasInjected = requires { &T::Injected; };
		if constexpr (hasInjected || !std::is_same_v<decltype(&T::OnInjected), void (Component::*)(Scope&)>) {
			made.inject = [](Component& component, Scope& scope) {
				component.OnInjected(scope);
				if constexpr (hasInjected) scope.Call(static_cast<T&>(component), &T::Injected);
			};
		}
		return made;
	}();
	return type;
}

} // namespace velmora

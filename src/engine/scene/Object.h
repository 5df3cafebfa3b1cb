#pragma once

#include "engine/scene/ReferenceDescriptor.h"
#include "engine/scene/Transform.h"

// A thing in the scene: a name, a place, a switch, components and children. The tree owns everything in it; everybody
// else holds a Ref.
//
// Destroying counts at once: references test false, and searches, updates, layout, drawing and input no longer find the
// object or anything below it. The callback that is running goes on to its end; the last callbacks and the memory
// follow when the frame ends.
class Object final : public Entity {
public:
	// A new object in the scene, at the end of its parent's children. Without a parent it belongs to the active scene.
	static Object& Make(std::string name, Object* parent = nullptr);
	~Object() override;

	const std::string& name() const { return name_; }
	void SetName(std::string name) { name_ = std::move(name); }
	Transform& transform() { return transform_; }
	const Transform& transform() const { return transform_; }

	// Its own switch, and whether all switches above are on as well.
	void SetActive(bool active);
	bool isActiveLocally() const { return switchedOn; }
	bool isActive() const { return active; }

	Object* parent() const { return parent_; }
	const std::vector<Object*>& children() const { return children_; }
	// Keeps either the place in the world or the local values. Without a parent it moves to the active scene's top.
	void SetParent(Object* parent, bool keepWorldTransform = true);
	int siblingIndex() const;
	void SetSiblingIndex(int index);
	void SetFirst() { SetSiblingIndex(0); }
	void SetLast();

	void Destroy();
	// After some seconds of frame time.
	void DestroyAfter(double seconds);
	// Destroys all children.
	void Clear();
	// Moves it out of its scene, so that loading another one leaves it alone.
	void SurviveSceneLoads();

	// A living copy with the present look: references inside the tree lead into the copy, others stay. Listeners,
	// tweens and tasks are not copied.
	Object& Copy(Object* parent = nullptr) const;

	// A caller sets a new component's fields after this; what needs them belongs to OnStarted.
	template<class T>
	T& Add() {
		return static_cast<T&>(Add(ComponentTypeOf<T>()));
	}
	Component& Add(const ComponentType& type);

	// The first component of a class, base class or interface, or null.
	template<class T>
	T* Find() const {
		return static_cast<T*>(FindHere(CastTo<T>()));
	}
	// On this object or the nearest one above.
	template<class T>
	T* FindInParents() const {
		return static_cast<T*>(FindAbove(CastTo<T>()));
	}
	// Here or below, in the order of the tree.
	template<class T>
	T* FindInChildren(bool inactiveToo = false) const {
		void* found = nullptr;
		FindBelow(CastTo<T>(), inactiveToo, [&](void* component) {
			found = component;
			return false;
		});
		return static_cast<T*>(found);
	}
	template<class T>
	std::vector<T*> FindAllInChildren(bool inactiveToo = false) const {
		std::vector<T*> all;
		FindBelow(CastTo<T>(), inactiveToo, [&](void* component) {
			all.push_back(static_cast<T*>(component));
			return true;
		});
		return all;
	}
	const std::vector<std::shared_ptr<Component>>& components() const { return components_; }
	// The first object of this name here or below, inactive ones too, or null.
	Object* FindNamed(std::string_view name) const;
	// The names from the scene down to this object, for messages: "Boot/Screen/Card".
	std::string path() const;

	// Dependency injection: gives services to every component of the tree that asks for them and has none yet. What is
	// instantiated, copied or added in the tree afterwards gets them from the same scope.
	void Inject(Scope& scope);

private:
	friend class Component;
	friend class Transform;
	friend class TemplateReader;
	friend class TreeCopy;
	friend class Template;
	friend class World;

	explicit Object(std::string name) : name_(std::move(name)) {}

	using Visit = std::function<bool(void* component)>;
	bool isOn() const;
	void* FindHere(const ComponentType::Cast& cast) const;
	void* FindAbove(const ComponentType::Cast& cast) const;
	bool FindBelow(const ComponentType::Cast& cast, bool inactiveToo, const Visit& visit) const;

	Component& AddAsleep(const ComponentType& type);
	void AddChildAsleep(std::unique_ptr<Object> child);
	// Runs the callbacks of creation, then places the tree under its parent. The parent may have gone meanwhile; the
	// new tree is then destroyed.
	static Object& Wake(std::unique_ptr<Object> tree, Object* parent, Scope* scope = nullptr);
	void CreateComponents();
	// The scope that injected this object or the nearest one above, or null.
	Scope* nearestScope() const;
	void InjectTree(Scope& scope);
	static void InjectComponent(Component& component, Scope& scope);
	void NotifyReparented();

	void Attach(Object* parent, int index);
	void Detach();
	// Brings the tree in line with its switches.
	void RefreshActivity();
	void RefreshComponent(Component& component);
	void MarkEnding();
	void EndComponents();

	std::string name_;
	Transform transform_{*this};
	Object* parent_ = nullptr;
	std::vector<Object*> children_;
	std::vector<std::shared_ptr<Component>> components_;
	std::weak_ptr<Owned> scope_;
	bool switchedOn = true;
	bool active = false;
	bool awake = false;
	bool ending = false;
	bool beingMade = false; // the top of a new tree, until Wake has placed it
};

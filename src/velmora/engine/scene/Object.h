#pragma once

#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/Transform.h"

namespace velmora {

// A node of the scene graph: a name, a transform, an active flag, components and children. The tree owns everything in
// it; everybody else holds a Ref.
//
// Destroy takes effect at once: references test false, and searches, updates, layout, drawing and input no longer find
// the object or its descendants. The running callback finishes normally; the final callbacks and the deletion are
// deferred to the end of the frame.
class Object final : public Entity {
public:
	// A new object in the scene, at the end of its parent's children. Without a parent it belongs to the active scene.
	static Object& Make(std::string name, Object* parent = nullptr);
	~Object() override;

	const std::string& name() const { return name_; }
	void SetName(std::string name) { name_ = std::move(name); }
	Transform& transform() { return transform_; }
	const Transform& transform() const { return transform_; }

	// Its own flag. It is active when that and the flags of all ancestors are set.
	void SetActive(bool active);
	bool isActiveLocally() const { return switchedOn; }
	bool isActive() const { return active; }

	Object* parent() const { return parent_; }
	const std::vector<Object*>& children() const { return children_; }
	// Keeps either the world transform or the local one. With null it moves to the root of the active scene.
	void SetParent(Object* parent, bool keepWorldTransform = true);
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

	// Clones the subtree in its current state. References inside it are remapped to the clone, others are kept.
	// Listeners, tweens and tasks are not copied.
	Object& Copy(Object* parent = nullptr) const;

	// OnCreated runs before the caller can set fields, so what depends on them belongs in OnStarted.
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
	// On this object or its nearest ancestor that has one.
	template<class T>
	T* FindInParents() const {
		return static_cast<T*>(FindAbove(CastTo<T>()));
	}
	// On this object or its descendants, depth first.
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
	// Injects the tree, runs OnCreated, then attaches it to its parent. If the parent was destroyed meanwhile, so is
	// the new tree.
	static Object& Wake(std::unique_ptr<Object> tree, Object* parent, Scope* scope = nullptr);
	void CreateComponents();
	// The scope that injected this object or the nearest one above, or null.
	Scope* nearestScope() const;
	void InjectTree(Scope& scope);
	static void InjectComponent(Component& component, Scope& scope);
	void NotifyReparented();

	void Attach(Object* parent, int index);
	void Detach();
	// Propagates the active flags through the subtree, and calls OnEnabled and OnDisabled.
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
	bool beingMade = false; // the root of a new tree, until Wake has attached it
};

} // namespace velmora

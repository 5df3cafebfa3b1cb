/*
 * Runs the life of a scene tree. Objects are built asleep, then Wake injects services, runs
 * OnCreated and attaches the root, and from there the active state flows down to the components.
 * Destroying marks the subtree and detaches it at once, but leaves the final callbacks and the
 * deletion for the end of the frame, through World. Callbacks can change the tree while it is
 * being walked, so the walks go by index, set flags before calling out and test the state again
 * afterwards.
 */
#include "velmora/engine/scene/Object.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/TreeCopy.h"
#include "velmora/engine/scene/World.h"

#include <algorithm>

namespace velmora {

Object& Object::Make(std::string name, Object* parent) {
	return Wake(std::unique_ptr<Object>(new Object(std::move(name))), parent);
}

Object::~Object() {
	for (Object* child : children_) delete child;
	// Someone may still hold a component through its shared pointer. With object_ null, its
	// object() throws instead of reaching freed memory.
	for (const auto& component : components_) component->object_ = nullptr;
}

Component& Object::AddAsleep(const ComponentType& type) {
	auto component = Held(type.make());
	component->object_ = this;
	component->type_ = &type;
	components_.push_back(component);
	transform_.Joined(*component);
	return *component;
}

void Object::AddChildAsleep(std::unique_ptr<Object> child) {
	child->parent_ = this;
	children_.push_back(child.release());
}

Component& Object::Add(const ComponentType& type) {
	Component& component = AddAsleep(type);
	if (!awake) return component;
	auto hold = SharedFrom(&component);
	if (Scope* scope = type.inject ? nearestScope() : nullptr) InjectComponent(component, *scope);
	// A failed injection has set created already, so OnCreated is skipped.
	if (std::exchange(component.created, true)) return component;
	if (!component.Guard("OnCreated", [&] { component.OnCreated(); })) component.switchedOn = false;
	RefreshComponent(component);
	return component;
}

Object& Object::Wake(std::unique_ptr<Object> tree, Object* parent, Scope* scope) {
	// A Ref and not the bare pointer, because the parent may be destroyed during the callbacks
	// below and must be tested after them.
	Ref<Object> wanted = parent;
	Object& object = *tree.get();
	object.beingMade = true;
	if (!scope && parent) scope = parent->nearestScope();
	if (scope) object.Inject(*scope);
	object.CreateComponents();
	object.beingMade = false;
	// The callbacks may have reparented or destroyed the new object, or destroyed its intended parent.
	const bool hasMoved = object.parent_ != nullptr;
	if (object.ending || (parent && !wanted && !hasMoved)) {
		object.MarkEnding();
		object.Detach();
		// The caller still gets a usable reference, as the deletion waits for the end of the
		// frame.
		World::Current().destroyed.push_back(std::move(tree));
		return object;
	}
	tree.release();
	// Until it is attached, the tree has no active parent and stays inactive. Normally that
	// happens here, after the OnCreated calls, and OnEnabled follows in RefreshActivity.
	if (!hasMoved) object.Attach(parent ? parent : &World::Current().activeScene(), -1);
	object.RefreshActivity();
	return object;
}

void Object::CreateComponents() {
	awake = true;
	// By index: a callback may add components and children, which then create themselves.
	const std::size_t own = components_.size();
	// A copy, since callbacks can change children_. Each child is looked up by address before it
	// is touched, because it may have been moved or destroyed meanwhile.
	const std::vector<Object*> below = children_;
	for (std::size_t i = 0; i < own && i < components_.size(); ++i) {
		auto component = components_[i];
		if (component->created) continue;
		component->created = true;
		if (!component->Guard("OnCreated", [&] { component->OnCreated(); })) component->switchedOn = false;
	}
	for (Object* child : below) {
		if (std::find(children_.begin(), children_.end(), child) != children_.end()) child->CreateComponents();
	}
}

Scope* Object::nearestScope() const {
	for (const Object* object = this; object; object = object->parent_) {
		// The scope is held weakly, so one that has ended is passed over for the next above.
		if (const auto scope = object->scope_.lock()) return static_cast<Scope*>(scope.get());
	}
	return nullptr;
}

void Object::Inject(Scope& scope) {
	scope_ = scope.weak_from_this();
	InjectTree(scope);
}

void Object::InjectTree(Scope& scope) {
	awake = true;
	// By index: a callback may add components and children, which are then injected by themselves.
	for (std::size_t i = 0; i < components_.size(); ++i) InjectComponent(*components_[i], scope);
	for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->InjectTree(scope);
}

void Object::InjectComponent(Component& component, Scope& scope) {
	// Marked before the call, so a component is injected at most once, even if that throws.
	if (!component.type().inject || std::exchange(component.injected, true)) return;
	if (component.Guard("Injected", [&] { component.type().inject(component, scope); })) return;
	// Without its services it gets no OnCreated and stays off.
	component.created = true;
	component.SetEnabled(false);
}

void Object::NotifyReparented() {
	for (std::size_t i = 0; i < components_.size(); ++i) {
		Component& component = *components_[i];
		component.Guard("OnReparented", [&] { component.OnReparented(); });
	}
	for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->NotifyReparented();
}

void Object::SetActive(bool wanted) {
	if (switchedOn == wanted) return;
	switchedOn = wanted;
	RefreshActivity();
}

void Object::RefreshActivity() {
	// The last callbacks come when the frame ends.
	if (ending) return;
	const bool wanted = awake && switchedOn && parent_ && parent_->active;
	const bool before = std::exchange(active, wanted);
	// An object that stays inactive has nothing to switch below it. One that stays active is still
	// walked, since something below may not have been switched on yet.
	if (before == wanted && !wanted) return;
	// A callback may change an active flag. That call has then refreshed the tree itself, so this walk ends.
	for (std::size_t i = 0; i < components_.size() && active == wanted; ++i) RefreshComponent(*components_[i]);
	for (std::size_t i = 0; i < children_.size() && active == wanted; ++i) children_[i]->RefreshActivity();
}

void Object::RefreshComponent(Component& component) {
	if (ending) return;
	const bool wanted = active && component.switchedOn && component.created;
	if (component.active == wanted) return;
	// Set before the callback, so that a nested refresh compares with the new state. If OnEnabled
	// disables the component, OnDisabled runs inside it and active ends up false.
	component.active = wanted;
	auto hold = SharedFrom(&component);
	auto& world = World::Current();
	if (wanted) {
		world.Began(component);
		component.Guard("OnEnabled", [&] { component.OnEnabled(); });
	} else {
		world.Ceased(component);
		component.Guard("OnDisabled", [&] { component.OnDisabled(); });
	}
}

void Object::Attach(Object* parent, int index) {
	parent_ = parent;
	auto& siblings = parent->children_;
	const int end = static_cast<int>(siblings.size());
	// With three siblings, index 1 inserts second, while -1 and 5 both go to the end.
	siblings.insert(siblings.begin() + (index < 0 || index > end ? end : index), this);
	transform_.ParentChanged();
}

void Object::Detach() {
	if (!parent_) return;
	std::erase(parent_->children_, this);
	parent_->transform_.ChildrenChanged();
	parent_ = nullptr;
}

void Object::SetParent(Object* parent, bool keepWorldTransform) {
	if (ending) return;
	if (!parent) parent = &World::Current().activeScene();
	if (parent == parent_) return;
	for (const Object* above = parent; above; above = above->parent_) {
		if (above == this) throw ArgumentException("An object cannot be moved below itself");
	}
	// Moving below an object that is being destroyed destroys this one too.
	if (parent->ending) return Destroy();
	// Read before Detach, while the old parent still determines them.
	const Affine3 world = transform_.world();
	const Quaternion rotation = transform_.worldRotation();
	const Vector3 scale = transform_.worldScale();
	Detach();
	Attach(parent, -1);
	if (keepWorldTransform) transform_.KeepWorld(world, rotation, scale);
	NotifyReparented();
	RefreshActivity();
}

void Object::SetSiblingIndex(int index) {
	if (!parent_) return;
	Object* parent = parent_;
	std::erase(parent->children_, this);
	// The index counts without this object: moving A to 1 in A, B, C first leaves B, C and then
	// gives B, A, C.
	Attach(parent, index);
}

void Object::SetLast() { SetSiblingIndex(-1); }

void Object::Destroy() {
	if (ending) return;
	// Without a parent and not in the making, it is the root of a scene, which World ends later.
	if (!parent_ && !beingMade) return World::Current().EndSceneLater(*this);
	MarkEnding();
	Detach();
	// While it is being made, Wake still owns it.
	if (!beingMade) World::Current().destroyed.emplace_back(this);
}

void Object::DestroyAfter(double seconds) { World::Current().timers.push_back({this, seconds, Clock().frame}); }

void Object::Clear() {
	while (!children_.empty()) children_.back()->Destroy();
}

void Object::SurviveSceneLoads() { SetParent(&World::Current().survivors()); }

void Object::MarkEnding() {
	// The active flags stay as they are, so that EndComponents can tell which components are still
	// owed OnDisabled.
	ending = true;
	EndReferences();
	auto& world = World::Current();
	for (const auto& component : components_) {
		component->EndReferences();
		world.Ceased(*component);
	}
	for (Object* child : children_) child->MarkEnding();
}

void Object::EndComponents() {
	active = false;
	for (std::size_t i = 0; i < components_.size(); ++i) {
		auto component = components_[i];
		// A component whose creation never ran gets no final callbacks. Clearing created at the
		// end keeps a second call from repeating them.
		if (!component->created) continue;
		if (std::exchange(component->active, false)) component->Guard("OnDisabled", [&] { component->OnDisabled(); });
		component->Guard("OnDestroyed", [&] { component->OnDestroyed(); });
		component->created = false;
	}
	for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->EndComponents();
}

// Whether the active flags up to the root are all set. In a tree that is still being made, they alone decide.
bool Object::isOn() const {
	if (active) return true;
	for (const Object* object = this; object; object = object->parent_) {
		if (!object->switchedOn) return false;
	}
	return true;
}

void* Object::FindHere(const ComponentType::Cast& cast) const {
	if (ending) return nullptr;
	for (const auto& component : components_) {
		if (void* found = component->type().As(*component, cast)) return found;
	}
	return nullptr;
}

void* Object::FindAbove(const ComponentType::Cast& cast) const {
	for (const Object* object = this; object; object = object->parent_) {
		if (void* found = object->FindHere(cast)) return found;
	}
	return nullptr;
}

bool Object::FindBelow(const ComponentType::Cast& cast, bool inactiveToo, const Visit& visit) const {
	// True means that the search goes on, so a skipped branch doesn't keep its siblings from being
	// searched. False, which comes from visit, ends it at every level.
	if (ending || (!inactiveToo && !isOn())) return true;
	for (const auto& component : components_) {
		void* found = component->type().As(*component, cast);
		if (found && !visit(found)) return false;
	}
	for (const Object* child : children_) {
		if (!child->FindBelow(cast, inactiveToo, visit)) return false;
	}
	return true;
}

Object* Object::FindNamed(std::string_view wanted) const {
	if (name_ == wanted) return const_cast<Object*>(this);
	for (const Object* child : children_) {
		if (Object* found = child->FindNamed(wanted)) return found;
	}
	return nullptr;
}

std::string Object::path() const { return parent_ ? parent_->path() + "/" + name_ : name_; }

Object& Object::Copy(Object* parent) const {
	// The original's scope is passed along and so takes precedence over the new parent's. Without
	// a given parent the copy becomes a sibling, or goes to the active scene when the original has
	// no parent.
	return Wake(TreeCopy::Of(*this), parent ? parent : parent_, nearestScope());
}

} // namespace velmora

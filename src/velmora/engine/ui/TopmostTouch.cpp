#include "velmora/engine/ui/TopmostTouch.h"

#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Mask.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/ui/TouchSurface.h"

namespace velmora {

namespace {

template<class T>
T* Active(Component& component) {
	if (!component.isActive()) return nullptr;
	return static_cast<T*>(component.type().As(component, CastTo<T>()));
}

// How an object is drawn: inside a canvas of this order, and whether a mask above hides the touched place.
struct Drawn {
	bool inInterface = false;
	bool isCut = false;
	int order = 0;
};

// Visits objects in reverse drawing order, later siblings first and children before their parent, so that among equal
// sorting orders the first hit is the topmost.
class Search {
public:
	explicit Search(Vector2 point) : point(point) {}

	void Visit(Object& object, Drawn drawn) {
		if (!object.isActive() || !Enter(object, drawn)) return;
		const auto& children = object.children();
		for (auto child = children.rbegin(); child != children.rend(); ++child) Visit(**child, drawn);
		if (!drawn.inInterface || drawn.isCut || (found && drawn.order <= foundOrder)) return;
		for (const auto& component : object.components()) {
			const auto* surface = Active<ITouchSurface>(*component);
			if (!surface || !surface->TakesTouch(point)) continue;
			found = &object;
			foundOrder = drawn.order;
			return;
		}
	}

	Object* found = nullptr;

private:
	// False where a group lets touches through.
	bool Enter(const Object& object, Drawn& drawn) const {
		for (const auto& component : object.components()) {
			const auto* group = Active<Group>(*component);
			if (group && !group->blocksTouches()) return false;
			const auto* canvas = Active<Canvas>(*component);
			if (canvas && (!drawn.inInterface || canvas->hasOwnOrder())) drawn = {true, false, canvas->order()};
			const auto* mask = Active<Mask>(*component);
			if (mask && !mask->Contains(point)) drawn.isCut = true;
		}
		return true;
	}

	const Vector2 point;
	int foundOrder = 0;
};

}  // namespace

Object* TopmostTouch(Vector2 screenPoint) {
	Search search(screenPoint);
	World& world = World::Current();
	search.Visit(world.survivors(), {});
	const auto& scenes = world.scenes();
	for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene) search.Visit(**scene, {});
	return search.found;
}

bool GroupsAllowUse(const Object& object) {
	for (const Object* above = &object; above; above = above->parent()) {
		for (const auto& component : above->components()) {
			const auto* group = Active<Group>(*component);
			if (group && !group->interactable()) return false;
		}
	}
	return true;
}

} // namespace velmora

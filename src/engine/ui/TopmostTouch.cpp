/*
 * Finds the touched element by walking the drawing order backwards. TopmostTouch sorts the
 * canvases that are drawn on their own and runs Search through each until one yields a hit; isOpen
 * tells at every object whether groups and masks let the touch in. GroupsAllowUse is a separate
 * question, about using an element rather than hitting it.
 */
#include "engine/ui/TopmostTouch.h"

#include "engine/World.h"
#include "engine/picture/Canvas.h"
#include "engine/picture/Group.h"
#include "engine/picture/Mask.h"
#include "engine/ui/TouchSurface.h"

#include <algorithm>

namespace {

template<class T>
T* Active(Component& component) {
	if (!component.isActive()) return nullptr;
	return static_cast<T*>(component.type().As(component, CastTo<T>()));
}

// With cuts off, masks are ignored and only groups can close the way.
bool isOpen(const Object& object, Vector2 point, bool cuts) {
	for (const auto& component : object.components()) {
		const auto* group = Active<Group>(*component);
		if (group && !group->blocksTouches()) return false;
		const auto* mask = cuts ? Active<Mask>(*component) : nullptr;
		if (mask && !mask->Contains(point)) return false;
	}
	return true;
}

bool isDrawnApart(const Object& object) {
	const auto* canvas = object.Find<Canvas>();
	return canvas && canvas->isActive() && canvas->hasOwnOrder();
}

// Against the order of drawing: later siblings first, children before their parent.
Object* Search(Object& object, Vector2 point) {
	// A closed object shuts out its whole subtree, not just itself.
	if (!object.isActive() || !isOpen(object, point, true)) return nullptr;
	const auto& children = object.children();
	for (auto child = children.rbegin(); child != children.rend(); ++child) {
		// TopmostTouch searches such a canvas at its own place in the order.
		if (isDrawnApart(**child)) continue;
		if (Object* found = Search(**child, point)) return found;
	}
	for (const auto& component : object.components()) {
		const auto* surface = Active<ITouchSurface>(*component);
		if (surface && surface->TakesTouch(point)) return &object;
	}
	return nullptr;
}

}  // namespace

Object* TopmostTouch(Vector2 screenPoint) {
	// Drawn apart from each other, equal orders as they stand in the tree.
	std::vector<std::pair<int, int>> order;
	const auto canvases = World::Current().FindAll<Canvas>();
	for (int i = 0; i < static_cast<int>(canvases.size()); ++i) {
		const Canvas& canvas = *canvases[i];
		if (canvas.isActive() && (canvas.isOutermost() || canvas.hasOwnOrder()))
			order.emplace_back(canvas.drawnOrder(), i);
	}
	// Descending by order, then by index: (0, 0), (5, 1), (5, 2) are searched as (5, 2), (5, 1),
	// (0, 0).
	std::sort(order.rbegin(), order.rend());
	for (const auto& [drawn, index] : order) {
		Object& top = canvases[index]->object();
		bool open = true;
		for (const Object* above = top.parent(); above && open; above = above->parent()) {
			// Search starts at the canvas and never sees its ancestors, so their groups are asked
			// here.
			open = isOpen(*above, screenPoint, false);
		}
		Object* found = open ? Search(top, screenPoint) : nullptr;
		if (found) return found;
	}
	return nullptr;
}

bool GroupsAllowUse(const Object& object) {
	// Starts with the object itself, so a group on it counts too.
	for (const Object* above = &object; above; above = above->parent()) {
		for (const auto& component : above->components()) {
			const auto* group = Active<Group>(*component);
			if (group && !group->interactable()) return false;
		}
	}
	return true;
}

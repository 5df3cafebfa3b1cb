/*
 * Walks the active objects of the current world depth first, its scenes before its survivors,
 * between the painter's Begin and End. An object's visuals first change the painter's state and
 * then draw in it; the children inherit that state, and it is restored on the way out.
 */
#include "velmora/engine/picture/SceneDrawing.h"

#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/picture/Visual.h"
#include "velmora/engine/scene/World.h"

namespace velmora {

void SceneDrawing::Paint(Painter& painter) {
	const Camera* camera = Camera::Main();
	Affine3 view;
	if (camera) view = camera->view();
	painter.Begin(camera && camera->isActive() ? &view : nullptr);
	World& world = World::Current();
	for (const Object* scene : world.scenes()) Visit(painter, *scene);
	Visit(painter, world.survivors());
	painter.End();
}

void SceneDrawing::Visit(Painter& painter, const Object& object) {
	if (!object.isActive()) return;
	const auto before = painter.state;
	const std::size_t first = visuals.size();
	const auto& asVisual = CastTo<Visual>();
	for (const auto& component : object.components()) {
		if (!component->isActive()) continue;
		if (auto* visual = static_cast<Visual*>(component->type().As(*component, asVisual))) visuals.push_back(visual);
	}
	const std::size_t end = visuals.size();
	for (std::size_t i = first; i < end; ++i) visuals[i]->Surround(painter);
	// At zero alpha the whole subtree is skipped, children included.
	if (painter.state.alpha > 0) {
		if (end > first && !painter.state.hidesOwn && painter.SetSortKey(object.transform())) {
			for (std::size_t i = first; i < end; ++i) visuals[i]->Draw(painter);
		}
		visuals.resize(first);
		// hidesOwn holds back only this object's own visuals, so the children start without it.
		painter.state.hidesOwn = false;
		for (const Object* child : object.children()) Visit(painter, *child);
	}
	visuals.resize(first);
	painter.state = before;
}

} // namespace velmora

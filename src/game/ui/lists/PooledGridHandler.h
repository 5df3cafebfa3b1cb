#pragma once

#include "game/ui/lists/IVirtualGridHandler.h"
#include "game/ui/lists/VirtualGridCellContainer.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/TemplateRef.h"

#include <deque>

namespace critters {

// An adapter with an object pool, for grids whose cells all use one template. A derived class only fills a view for an
// index. Pooled views remain children of their last container, so they are destroyed with the grid.
template<class TView>
class PooledGridHandler : public Owned, public IVirtualGridHandler {
public:
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override {
		TView& view = TakeView(container);
		SetupCell(index, view);
		Recycle(container.SetContent(&view.object(), entrance));
	}
	void OnCellBecameInvisible(int, VirtualGridCellContainer& container) override {
		Recycle(container.SetContent(nullptr));
	}
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override {
		if (TView* view = ViewIn(&container)) SetupCell(index, *view);
	}

protected:
	using Motion = VirtualGridCellContainer::Motion;

	PooledGridHandler(TemplateRef cellTemplate, Motion entrance)
		: cellTemplate(std::move(cellTemplate)), entrance(entrance) {}

	virtual void SetupCell(int index, TView& view) = 0;
	// Called once for each new view. The place to bind its events.
	virtual void OnViewCreated(TView&) {}
	virtual void OnViewRecycled(TView&) {}

	// The view in the container, or null if there is none.
	static TView* ViewIn(const VirtualGridCellContainer* container) {
		return container && container->content() ? container->content()->Find<TView>() : nullptr;
	}

private:
	TView& TakeView(VirtualGridCellContainer& container) {
		while (!recycledViews.empty()) {
			const Ref<TView> view = recycledViews.front();
			recycledViews.pop_front();
			if (view) return *view;
		}
		TView* made = cellTemplate.Instantiate(&container.object()).template Find<TView>();
		if (!made) throw InvalidOperationException("The template of a grid cell lacks its view component");
		OnViewCreated(*made);
		return *made;
	}

	void Recycle(Object* content) {
		if (!content) return;
		recycledViews.push_back(content->Find<TView>());
		OnViewRecycled(*recycledViews.back());
	}

	const TemplateRef cellTemplate;
	const Motion entrance;
	std::deque<Ref<TView>> recycledViews;
};

} // namespace critters

#pragma once

#include "game/ui/lists/AsyncCellPresentationHandler.h"
#include "game/ui/lists/ContainerPool.h"
#include "game/ui/lists/GridMetrics.h"
#include "game/ui/lists/VirtualGridCellContainer.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

// Base of the virtual grids (list virtualization): they show a list of any length in a scroll view, and keep content
// views only for the cells in or near the viewport. This class creates the containers and tells the derived grid to
// update when the content scrolls or the viewport changes its height. The adapter is called through a rate limiter.
class VirtualGrid : public Component {
public:
	using Motion = VirtualGridCellContainer::Motion;

	Ref<ScrollView> scrollRect;

	bool initialized() const { return scheduler != nullptr; }
	// True once the first cells are requested. Only then does the grid follow the scroll view.
	bool loaded() const { return loaded_; }
	IEventBinder<int>& onCellTapped() { return onCellTapped_; }
	IEventBinder<>& onLoadCompleted() { return onLoadCompleted_; }

	// Scrolls to the top.
	void ResetViewport();

	void OnUpdate() override;
	void OnDestroyed() override;
	void List(Members& m) override;

protected:
	void Begin(std::shared_ptr<AsyncCellPresentationHandler> presentation, Motion pointerDownMotion,
		std::function<void()> onLoadCompleted);
	// Called in the frame after Begin.
	virtual void CompleteLoad();
	// Runs the callback that was given to Begin, at most once.
	void RunLoadCallback();
	virtual void UpdateVisibleCells() = 0;
	virtual void OnViewportResized() { UpdateVisibleCells(); }

	Rectangle& content() const { return *scrollRect->content; }
	// Settles any pending layout first.
	Vector2 SettledViewportSize() const;
	float viewportHeight() const { return scrollRect->viewport()->height(); }
	// The scrolled distance: 0 at the top, growing downwards.
	float scrollOffset() const;

	VirtualGridCellContainer& MakeCell();

	std::shared_ptr<AsyncCellPresentationHandler> scheduler;

private:
	Motion pointerDownMotion = Motion::Bounce;
	std::function<void()> loadCallback;
	bool loaded_ = false;
	float knownViewportHeight = 0;
	BindableEvent<int> onCellTapped_{true};
	BindableEvent<> onLoadCompleted_;
};

// Base of the virtual grids that take their containers from an object pool and place them without a layout group.
class PooledVirtualGrid : public VirtualGrid {
public:
	// Rows that are kept ready above and below the viewport.
	int bufferRows = 1;

	// Null while the cell is outside the viewport.
	VirtualGridCellContainer* GetCellContainer(int index) const { return cells.Find(index); }
	std::vector<Ref<VirtualGridCellContainer>> GetActiveCells() const;
	void RefreshCell(int index, UpdateType updateType = UpdateType::Immediate);
	void RefreshVisibleCells(UpdateType updateType);

	void List(Members& m) override;

protected:
	float bufferHeight() const { return metrics.rowPitch() * static_cast<float>(bufferRows); }
	// corner is the position of the cell's top left corner, measured right and down from that of the content.
	void ActivateCell(int index, Vector2 corner, UpdateType updateType);
	void ReturnCell(int index);

	GridMetrics metrics;
	ContainerPool<VirtualGridCellContainer> cells;
};

} // namespace critters

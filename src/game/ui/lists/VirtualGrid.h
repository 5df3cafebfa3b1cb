#pragma once

#include "engine/ui/ScrollView.h"
#include "game/ui/lists/AsyncCellPresentationHandler.h"
#include "game/ui/lists/ContainerPool.h"
#include "game/ui/lists/GridMetrics.h"
#include "game/ui/lists/VirtualGridCellContainer.h"

// Base of the virtual grids, which show a list of any length in a scroll view and keep content views only for what is
// in or near the viewport (list virtualization). It owns the scheduler that talks to the adapter, makes cell
// containers, and asks the derived grid to update whenever the content scrolls or the viewport changes its height.
class VirtualGrid : public Component {
public:
	using Motion = VirtualGridCellContainer::Motion;

	Ref<ScrollView> scrollRect;

	bool initialized() const { return scheduler != nullptr; }
	// The first fill has begun; from here on the grid follows the scroll view.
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
	// Comes by itself in the frame after Begin.
	virtual void CompleteLoad();
	// The callback given to Begin, unless it has run.
	void RunLoadCallback();
	virtual void UpdateVisibleCells() = 0;
	virtual void OnViewportResized() { UpdateVisibleCells(); }

	Rectangle& content() const { return *scrollRect->content; }
	// After any layout that is still due.
	Vector2 SettledViewportSize() const;
	float viewportHeight() const { return scrollRect->viewport()->height(); }
	// 0 at the top, growing as the player scrolls down.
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

// Base of the virtual grids that place a small pool of containers themselves.
class PooledVirtualGrid : public VirtualGrid {
public:
	// Rows kept ready above and below the viewport.
	int bufferRows = 1;

	// Null while the index is out of view.
	VirtualGridCellContainer* GetCellContainer(int index) const { return cells.Find(index); }
	std::vector<Ref<VirtualGridCellContainer>> GetActiveCells() const;
	void RefreshCell(int index, UpdateType updateType = UpdateType::Immediate);
	void RefreshVisibleCells(UpdateType updateType);

	void List(Members& m) override;

protected:
	float bufferHeight() const { return metrics.rowPitch() * static_cast<float>(bufferRows); }
	// The corner counts right and down from the content's top left.
	void ActivateCell(int index, Vector2 corner, UpdateType updateType);
	void ReturnCell(int index);

	GridMetrics metrics;
	ContainerPool<VirtualGridCellContainer> cells;
};

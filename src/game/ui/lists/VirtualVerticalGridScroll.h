#pragma once

#include "engine/ui/Grid.h"
#include "game/ui/lists/VirtualGrid.h"

// The simplest virtual grid, for short lists: every item has a container of its own, placed by a grid layout, and only
// those between two markers are given content. A view takes the template "LaidOutGridFace".
class VirtualVerticalGridScroll : public VirtualGrid {
public:
	// Once; a second call is ignored. The first cells are asked for in the next frame.
	void Initialize(std::weak_ptr<IVirtualGridHandler> handler, int totalItemCount, Vector2 cellSize, Vector2 spacing,
		Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
		std::function<void()> onLoadCompleted = {});
	// Containers beyond the count are parked. Before the grid is loaded, the change waits for that.
	void UpdateCellCount(int totalItemCount);

	void RefreshCell(int index, UpdateType updateType = UpdateType::Immediate);
	void RefreshVisibleCells(UpdateType updateType);

	// Null beyond the list.
	VirtualGridCellContainer* GetCellContainer(int index) const;
	const std::vector<Ref<VirtualGridCellContainer>>& GetCells() const { return cellContainerInstances; }
	GridMetrics::Range GetVisibleRange() const { return visibleRange; }

	void List(Members& m) override;

private:
	void FixGridLayout(Vector2 cellSize, Vector2 spacing, Vector2 minPadding);
	void SetItemCount(int count);
	void UpdateVisibleCells() override;
	GridMetrics::Range FindVisibleRange() const;

	Ref<Object> topAnchor;
	Ref<Object> bottomAnchor;
	Ref<Grid> gridLayout;
	std::vector<Ref<VirtualGridCellContainer>> cellContainerInstances;
	int itemCount = 0;
	GridMetrics::Range visibleRange;
	std::vector<int> deferredCounts;
};

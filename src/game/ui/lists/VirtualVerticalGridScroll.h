#pragma once

#include "game/ui/lists/VirtualGrid.h"
#include "velmora/engine/ui/Grid.h"

namespace critters {

// The simplest virtual grid, for short lists. Every item has a container, which a layout group places; only the
// containers between two marker objects get content. A view includes it by the template "LaidOutGridFace".
class VirtualVerticalGridScroll : public VirtualGrid {
public:
	// Call once; later calls are ignored. The first cells are requested in the next frame.
	void Initialize(std::weak_ptr<IVirtualGridHandler> handler, int totalItemCount, Vector2 cellSize, Vector2 spacing,
		Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
		std::function<void()> onLoadCompleted = {});
	// Containers beyond the count are disabled. A call before the grid is loaded takes effect when it is.
	void UpdateCellCount(int totalItemCount);

	void RefreshCell(int index, UpdateType updateType = UpdateType::Immediate);
	void RefreshVisibleCells(UpdateType updateType);

	// Null when the index is out of range.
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

} // namespace critters

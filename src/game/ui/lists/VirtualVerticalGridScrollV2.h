#pragma once

#include "game/ui/lists/VirtualGrid.h"

namespace critters {

// The virtual grid of the roster, the dex and the leaderboards: cells of equal size, in as many columns as fit. Only
// the rows in or near the viewport have containers, so the cost does not depend on the number of items. A view includes
// it by the template "VirtualGridFace".
//
// After a change of the data call UpdateCellCount, then RefreshVisibleCells. For a completely new list, call
// ResetViewport between the two.
class VirtualVerticalGridScrollV2 : public PooledVirtualGrid {
public:
	// Call once. The first cells are requested in the next frame, right after onLoadCompleted, which may still set the
	// scroll position.
	void Initialize(std::weak_ptr<IVirtualGridHandler> handler, int totalItemCount, Vector2 cellSize, Vector2 spacing,
		Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
		std::function<void()> onLoadCompleted = {});
	// A list instead of a grid: one column with the width of the viewport.
	void InitializeAsList(std::weak_ptr<IVirtualGridHandler> handler, int totalItemCount, float rowHeight,
		float spacing, Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
		std::function<void()> onLoadCompleted = {});

	// Cells that stay in view keep their content.
	void UpdateCellCount(int newTotalItemCount);
	GridMetrics::Range GetVisibleRange() const { return visibleRange; }

private:
	void CompleteLoad() override;
	void UpdateVisibleCells() override;
	void OnViewportResized() override { UpdateCellCount(totalItemCount); }
	void SetItemCount(int count);

	int totalItemCount = 0;
	GridMetrics::Range visibleRange;
};

} // namespace critters

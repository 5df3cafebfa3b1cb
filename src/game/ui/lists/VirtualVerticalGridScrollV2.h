#pragma once

#include "game/ui/lists/VirtualGrid.h"

// The grid of the roster, the dex and the leaderboards: equal cells, as many side by side as fit, with containers only
// for the rows in view. Its cost does not depend on the number of items. A view takes the template "VirtualGridFace".
//
// After a change of the data call UpdateCellCount, then RefreshVisibleCells; for a whole new list, ResetViewport
// between the two.
class VirtualVerticalGridScrollV2 : public PooledVirtualGrid {
public:
	// Once. The first cells are asked for in the next frame, right after the callback: it may still set the scroll
	// position.
	void Initialize(std::weak_ptr<IVirtualGridHandler> handler, int totalItemCount, Vector2 cellSize, Vector2 spacing,
		Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
		std::function<void()> onLoadCompleted = {});
	// One column as wide as the viewport allows.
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

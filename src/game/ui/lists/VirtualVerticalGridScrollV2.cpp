/*
 * Shows a long list through a few pooled containers, whose places are calculated from GridMetrics
 * instead of by a layout group. Initialize fits the columns to the viewport, SetItemCount gives
 * the content its full height, and UpdateVisibleCells turns the scroll offset into a range of
 * indices, returning and activating containers to match. The metrics must exist before either of
 * the last two runs.
 */
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

#include "velmora/engine/Log.h"

namespace critters {

void VirtualVerticalGridScrollV2::Initialize(std::weak_ptr<IVirtualGridHandler> handler, int itemCount,
	Vector2 cellSize, Vector2 spacing, Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
	std::function<void()> onLoadCompleted) {
	if (initialized()) return Log::Warning("VirtualVerticalGridScrollV2 already initialized!");
	metrics = GridMetrics::Fit(SettledViewportSize().x, cellSize, spacing, minPadding);
	SetItemCount(itemCount);
	Begin(std::make_shared<AsyncCellPresentationHandler>(std::move(handler), delayPresentationInFrames),
		pointerDownMotion, std::move(onLoadCompleted));
}

void VirtualVerticalGridScrollV2::InitializeAsList(std::weak_ptr<IVirtualGridHandler> handler, int itemCount,
	float rowHeight, float spacing, Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
	std::function<void()> onLoadCompleted) {
	// The padding is taken off both sides: a viewport 400 wide with a padding of 10 gives cells
	// 380 wide.
	Initialize(std::move(handler), itemCount, {SettledViewportSize().x - 2 * minPadding.x, rowHeight},
		{spacing, spacing}, minPadding, delayPresentationInFrames, pointerDownMotion, std::move(onLoadCompleted));
}

void VirtualVerticalGridScrollV2::UpdateCellCount(int newTotalItemCount) {
	if (!initialized()) return Log::Warning("Cannot update cell count before initialization!");
	SetItemCount(newTotalItemCount);
	UpdateVisibleCells();
}

void VirtualVerticalGridScrollV2::CompleteLoad() {
	RunLoadCallback();
	// The callback is foreign code and may destroy the grid, so the base continues only if it
	// still exists.
	if (exists()) VirtualGrid::CompleteLoad();
}

void VirtualVerticalGridScrollV2::SetItemCount(int count) {
	totalItemCount = count;
	// The content is at least as high as the viewport. With a padding of 10 and rows 300 high, a
	// viewport of 600 gives 600 and not 320.
	content().SetHeight(std::max(viewportHeight(), 2 * metrics.padding.y + metrics.HeightOf(metrics.RowsFor(count))));
}

void VirtualVerticalGridScrollV2::UpdateVisibleCells() {
	// Measured from the first row, not from the content's edge. At offset 500 with padding 20,
	// viewport 600 and buffer 100, top is 480 and the rows between 380 and 1180 get containers.
	const float top = scrollOffset() - metrics.padding.y;
	visibleRange = metrics.CellsBetween(top - bufferHeight(), top + viewportHeight() + bufferHeight(), totalItemCount);
	for (const int index : cells.indices())
		if (!visibleRange.Contains(index)) ReturnCell(index);
	// CornerOf knows nothing of the top padding that was subtracted above, so it is added back
	// here.
	for (int index = visibleRange.start; index <= visibleRange.end; ++index)
		ActivateCell(index, metrics.CornerOf(index) + Vector2{0, metrics.padding.y}, UpdateType::Async);
}

} // namespace critters

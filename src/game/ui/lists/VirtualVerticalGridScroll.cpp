/*
 * Gives each item of a short list its own container, lets a layout grid place them all, and asks
 * for content only where a container lies between the two anchors. SetItemCount keeps the number
 * of containers in step with the list, and UpdateVisibleCells compares the settled layout with the
 * anchors and tells the scheduler what has changed. Initialize comes first. Counts that arrive
 * before loading wait in deferredCounts until the load callback replays them.
 */
#include "game/ui/lists/VirtualVerticalGridScroll.h"

#include "velmora/base/text/Format.h"

namespace critters {

void VirtualVerticalGridScroll::Initialize(std::weak_ptr<IVirtualGridHandler> handler, int totalItemCount,
	Vector2 cellSize, Vector2 spacing, Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
	std::function<void()> onLoadCompleted) {
	if (initialized()) return;
	FixGridLayout(cellSize, spacing, minPadding);
	Begin(std::make_shared<AsyncCellPresentationHandler>(std::move(handler), delayPresentationInFrames),
		pointerDownMotion, [this, onLoadCompleted = std::move(onLoadCompleted)] {
			// The queue is emptied before the loop, so a count that is deferred again during the
			// replay goes into the member and not into the list being walked.
			if (onLoadCompleted) onLoadCompleted();
			for (const int count : std::exchange(deferredCounts, {})) UpdateCellCount(count);
		});
	SetItemCount(totalItemCount);
}

void VirtualVerticalGridScroll::FixGridLayout(Vector2 cellSize, Vector2 spacing, Vector2 minPadding) {
	const auto metrics = GridMetrics::Fit(SettledViewportSize().x, cellSize, spacing, minPadding);
	// Each part is cut to a whole number on its own: a fitted spacing of 12.7 and a padding of 8.5
	// give 12 + 8 = 20, not 21.
	const int side = static_cast<int>(metrics.spacing.x) + static_cast<int>(minPadding.x);
	const int top = static_cast<int>(minPadding.y);
	gridLayout->columns = metrics.columns;
	gridLayout->cell = cellSize;
	// The fitted horizontal spacing serves both axes. The requested spacing.y only enlarges the
	// last padding value.
	gridLayout->spacing = {metrics.spacing.x, metrics.spacing.x};
	gridLayout->padding = {side, side, top, top + static_cast<int>(spacing.y)};
	gridLayout->InvalidateMeasure();
}

void VirtualVerticalGridScroll::UpdateCellCount(int totalItemCount) {
	if (!loaded()) return deferredCounts.push_back(totalItemCount);
	SetItemCount(totalItemCount);
	UpdateVisibleCells();
}

void VirtualVerticalGridScroll::SetItemCount(int count) {
	itemCount = count;
	// Containers are added but never removed, and a container's index equals its position in the
	// vector. Going from 10 items to 6 disables 6 to 9; going on to 12 enables those again and
	// makes only 10 and 11.
	while (std::ssize(cellContainerInstances) < count) {
		auto& cell = MakeCell();
		cell.index = static_cast<int>(cellContainerInstances.size());
		cell.object().SetName(Format("CellContainer_{0}", cell.index));
		cellContainerInstances.emplace_back(&cell);
	}
	// Walks a copy, so the loop stays valid even if a scheduler call leads to a change of the
	// vector.
	for (const auto& cell : std::vector(cellContainerInstances)) {
		if (cell->index < count) {
			cell->EnableCell();
			continue;
		}
		cell->DisableCell();
		cell->visible = false;
		scheduler->OnCellBecameInvisible(cell->index, *cell);
	}
}

void VirtualVerticalGridScroll::UpdateVisibleCells() {
	if (!loaded()) return;
	// The layout must be settled first, because FindVisibleRange reads the screen areas of the
	// containers.
	content().SettleNow();
	visibleRange = FindVisibleRange();
	for (int index = 0; index < itemCount; ++index) {
		VirtualGridCellContainer& cell = *cellContainerInstances[index];
		// Only a container whose state differs from the range is reported, so repeated calls while
		// scrolling do not request content again.
		if (cell.visible == visibleRange.Contains(index)) continue;
		cell.visible = !cell.visible;
		if (cell.visible)
			scheduler->OnCellBecameVisible(index, cell);
		else
			scheduler->OnCellBecameInvisible(index, cell);
	}
}

// Containers are sorted from top to bottom, so the first and the last visible one are found by binary search.
GridMetrics::Range VirtualVerticalGridScroll::FindVisibleRange() const {
	if (itemCount <= 0) return {};
	const float top = topAnchor->transform().worldPosition().y;
	const float bottom = bottomAnchor->transform().worldPosition().y;
	const auto shown = std::span(cellContainerInstances).first(itemCount);
	const auto countWhile = [&](const auto& test) {
		const auto end = std::ranges::partition_point(
			shown, [&](const auto& cell) { return test(cell->containerRect().screenArea()); });
		return static_cast<int>(end - shown.begin());
	};
	// Screen y grows upwards. With 12 items in 3 columns, two rows above the top anchor and one
	// between the anchors, above is 6 and notBelow is 9, which gives the range 6 to 8.
	const int above = countWhile([&](const Rect& area) { return area.bottom >= top; });
	const int notBelow = countWhile([&](const Rect& area) { return area.top() > bottom; });
	// The clamps keep both ends valid indices: if all 12 items are above the top anchor, the range
	// is 11 to 11.
	return {std::min(above, itemCount - 1), std::max(notBelow - 1, 0)};
}

void VirtualVerticalGridScroll::RefreshCell(int index, UpdateType updateType) {
	auto* cell = GetCellContainer(index);
	if (cell && cell->visible) scheduler->OnCellUpdate(index, *cell, updateType);
}

void VirtualVerticalGridScroll::RefreshVisibleCells(UpdateType updateType) {
	for (int index = visibleRange.start; index <= visibleRange.end; ++index) RefreshCell(index, updateType);
}

VirtualGridCellContainer* VirtualVerticalGridScroll::GetCellContainer(int index) const {
	// The limit is the number of containers, not itemCount, so a disabled container beyond the
	// count is returned too.
	return index >= 0 && index < std::ssize(cellContainerInstances) ? cellContainerInstances[index].get() : nullptr;
}

void VirtualVerticalGridScroll::List(Members& m) {
	VirtualGrid::List(m);
	m("topAnchor", topAnchor).Required()("bottomAnchor", bottomAnchor).Required()("gridLayout", gridLayout).Required();
}

} // namespace critters

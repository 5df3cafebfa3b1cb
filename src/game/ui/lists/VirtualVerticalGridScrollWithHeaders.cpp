/*
 * Shows grouped cells under full-width headers, with pooled containers for both. BuildGroups turns
 * the counts into positions, CalculateVisibleRange picks the headers and cells near the viewport,
 * and Show brings the active containers in line with that choice. Cells carry a global index that
 * runs on through all groups, while the metrics work with an index and a height local to one
 * group. The groups must therefore be built before anything is shown.
 */
#include "game/ui/lists/VirtualVerticalGridScrollWithHeaders.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Templates.h"

namespace critters {

void VirtualVerticalGridScrollWithHeaders::Initialize(std::weak_ptr<IVirtualGridWithHeadersHandler> handler,
	const std::vector<int>& groupCellCounts, Vector2 cellSize, float heightOfHeaders, Vector2 spacing,
	Vector2 minPadding, int delayPresentationInFrames, Motion pointerDownMotion,
	std::function<void()> onLoadCompleted) {
	if (initialized()) return Log::Warning("VirtualVerticalGridScrollWithHeaders already initialized!");
	headerHeight = heightOfHeaders;
	metrics = GridMetrics::Fit(SettledViewportSize().x, cellSize, spacing, minPadding);
	// Must precede BuildGroups, which uses the vertical spacing for the heights.
	metrics.spacing.y = metrics.spacing.x;
	BuildGroups(groupCellCounts);
	// One scheduler serves both kinds: Begin receives it for the cells, and the typed pointer is
	// kept for the headers.
	headerScheduler = std::make_shared<AsyncCellWithHeadersPresentationHandler>(
		std::move(handler), delayPresentationInFrames);
	Begin(headerScheduler, pointerDownMotion, std::move(onLoadCompleted));
	CompleteLoad();
}

void VirtualVerticalGridScrollWithHeaders::UpdateGroupCounts(
	const std::vector<int>& newGroupCellCounts, UpdateType updateType) {
	if (!initialized()) return Log::Warning("Cannot update before initialization!");
	// Everything is released while the indices still refer to the old groups. Without this,
	// ActivateHeader would skip a header that is still active and leave it at its old position.
	Show({}, updateType);
	BuildGroups(newGroupCellCounts);
	Show(CalculateVisibleRange(), updateType);
}

void VirtualVerticalGridScrollWithHeaders::ScrollToCell(int index) {
	const float hiddenHeight = content().height() - viewportHeight();
	// Content that fits needs no scrolling, and the division below needs a height above zero.
	if (hiddenHeight <= 0) return;
	for (const CellGroup& group : groups) {
		if (index < group.firstCell || index >= group.firstCell + group.cellCount) continue;
		const float top = group.contentY + metrics.CornerOf(index - group.firstCell).y;
		// With content 2000, viewport 600 and a cell 100 high at 900, the offset is 900 - 250 =
		// 650 of 1400 hidden. The normalized position counts from the bottom, so it becomes about
		// 0.536.
		const float offset = std::clamp(top - (viewportHeight() - metrics.cellSize.y) / 2, 0.0f, hiddenHeight);
		scrollRect->Stop();
		scrollRect->SetVerticalNormalizedPosition(1 - offset / hiddenHeight);
		return;
	}
}

void VirtualVerticalGridScrollWithHeaders::BuildGroups(const std::vector<int>& cellCounts) {
	groups.clear();
	float y = metrics.padding.y;
	int firstCell = 0;
	for (const int count : cellCounts) {
		// With padding 10, header 40, spacing 8 and two rows of pitch 108, the height is 256, the
		// cells start at 58 and the next header is at 274. Counts of 5, 0 and 4 give the first
		// cells 0, 5 and 5.
		const float height = headerHeight + metrics.rowPitch() * static_cast<float>(metrics.RowsFor(count));
		groups.push_back({firstCell, count, y, y + headerHeight + metrics.spacing.y, height});
		y += height + metrics.spacing.y;
		firstCell += count;
	}
	content().SetHeight(y + metrics.padding.y);
}

VirtualVerticalGridScrollWithHeaders::VisibleSet VirtualVerticalGridScrollWithHeaders::CalculateVisibleRange() const {
	const float top = scrollOffset() - bufferHeight();
	const float bottom = scrollOffset() + viewportHeight() + bufferHeight();
	VisibleSet visible;
	for (int groupIndex = 0; groupIndex < std::ssize(groups); ++groupIndex) {
		const CellGroup& group = groups[groupIndex];
		// The whole group is tested, so a header stays active as long as any part of its group is
		// in range.
		if (group.headerY + group.groupHeight < top || group.headerY > bottom) continue;
		visible.headers.push_back(groupIndex);
		// Only the header reaches into the range; the cells begin below it.
		if (bottom < group.contentY) continue;
		const auto range = metrics.CellsBetween(top - group.contentY, bottom - group.contentY, group.cellCount);
		for (int cell = range.start; cell <= range.end; ++cell)
			visible.cells.Set(group.firstCell + cell, metrics.CornerOf(cell) + Vector2{0, group.contentY});
	}
	return visible;
}

void VirtualVerticalGridScrollWithHeaders::Show(const VisibleSet& visible, UpdateType updateType) {
	for (const int groupIndex : headers.indices()) {
		// The binary search relies on the ascending order in which CalculateVisibleRange adds the
		// headers.
		if (std::ranges::binary_search(visible.headers, groupIndex)) continue;
		if (auto* header = headers.Return(groupIndex)) headerScheduler->OnHeaderBecameInvisible(groupIndex, *header);
	}
	for (const int groupIndex : visible.headers) ActivateHeader(groupIndex, updateType);
	for (const int index : cells.indices())
		if (!visible.cells.Find(index)) ReturnCell(index);
	for (const auto& [index, corner] : visible.cells) ActivateCell(index, corner, updateType);
}

void VirtualVerticalGridScrollWithHeaders::ActivateHeader(int groupIndex, UpdateType updateType) {
	// An active header keeps its content and position.
	if (headers.Find(groupIndex)) return;
	auto& header = headers.Activate(groupIndex, [this]() -> auto& {
		Object& made = Templates::Get("VirtualGridHeaderContainer")->Instantiate(&content().object());
		return *made.Find<VirtualGridHeaderContainer>();
	});
	// Index, size and place are set before the scheduler is told. The negative width leaves the
	// side padding free, and y is negated because headerY is measured downwards.
	header.groupIndex = groupIndex;
	header.containerRect().SetSizeBeyondAnchors({-2 * metrics.padding.x, headerHeight});
	header.containerRect().SetAnchoredPosition({0, -groups[groupIndex].headerY});
	headerScheduler->OnHeaderBecameVisible(groupIndex, header, updateType);
}

} // namespace critters

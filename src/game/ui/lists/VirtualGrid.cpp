/*
 * Drives a virtual grid from its start to its end. Begin stores the scheduler, which marks the
 * grid as initialized; a later OnUpdate then completes the load, and from there on scrolling and
 * height changes lead to UpdateVisibleCells. The pooled grid supplies the steps for single cells:
 * ActivateCell places a container and ReturnCell gives it back, and both tell the scheduler, which
 * stands between the grid and the adapter.
 */
#include "game/ui/lists/VirtualGrid.h"

#include "velmora/engine/scene/Templates.h"

namespace critters {

void VirtualGrid::Begin(
	std::shared_ptr<AsyncCellPresentationHandler> presentation, Motion motion, std::function<void()> onLoadCompleted) {
	scheduler = std::move(presentation);
	pointerDownMotion = motion;
	loadCallback = std::move(onLoadCompleted);
	knownViewportHeight = viewportHeight();
}

void VirtualGrid::CompleteLoad() {
	loaded_ = true;
	scrollRect->changed().Bind(this, [this](Vector2) {
		if (exists()) UpdateVisibleCells();
	});
	// The first cells are requested before the callback and the event, so listeners find the grid
	// loaded and its cells placed.
	UpdateVisibleCells();
	scrollRect->SetEnabled(true);
	RunLoadCallback();
	onLoadCompleted_.Trigger();
}

void VirtualGrid::RunLoadCallback() {
	// The member is cleared before the call, so a callback that leads back here can't run twice.
	if (const auto callback = std::exchange(loadCallback, nullptr)) callback();
}

void VirtualGrid::OnUpdate() {
	if (!initialized()) return;
	scheduler->Update();
	// The scheduler's work may have destroyed this grid, so nothing below may run without this
	// check.
	if (!exists()) return;
	if (std::exchange(knownViewportHeight, viewportHeight()) != viewportHeight()) OnViewportResized();
	if (!loaded_) CompleteLoad();
}

void VirtualGrid::OnDestroyed() {
	if (scheduler) scheduler->Dispose();
	loadCallback = nullptr;
}

void VirtualGrid::ResetViewport() {
	// Stopped first, or the remaining speed would carry the list away from the top again.
	scrollRect->Stop();
	scrollRect->SetNormalizedPosition({0, 1});
	if (initialized()) UpdateVisibleCells();
}

Vector2 VirtualGrid::SettledViewportSize() const {
	scrollRect->viewport()->SettleNow();
	return scrollRect->viewport()->size();
}

// Clamped, because content that has shrunk is moved back into its bounds only later in the frame.
float VirtualGrid::scrollOffset() const {
	// Content 1000 high in a viewport of 600 scrolls by 400 at most, so a position of 450 counts
	// as 400. Content shorter than the viewport gives 0.
	return std::clamp(content().anchoredPosition().y, 0.0f, std::max(content().height() - viewportHeight(), 0.0f));
}

VirtualGridCellContainer& VirtualGrid::MakeCell() {
	Object& made = Templates::Get("VirtualGridCellContainer")->Instantiate(&content().object());
	auto& cell = *made.Find<VirtualGridCellContainer>();
	cell.pointerDownMotion = pointerDownMotion;
	cell.onTap().Bind(this, [this](int index) { onCellTapped_.Set(index); });
	return cell;
}

void VirtualGrid::List(Members& m) { m("scrollRect", scrollRect).Required(); }

std::vector<Ref<VirtualGridCellContainer>> PooledVirtualGrid::GetActiveCells() const {
	std::vector<Ref<VirtualGridCellContainer>> active;
	for (const int index : cells.indices()) active.emplace_back(cells.Find(index));
	return active;
}

void PooledVirtualGrid::RefreshCell(int index, UpdateType updateType) {
	if (auto* cell = cells.Find(index)) scheduler->OnCellUpdate(index, *cell, updateType);
}

void PooledVirtualGrid::RefreshVisibleCells(UpdateType updateType) {
	for (const int index : cells.indices()) RefreshCell(index, updateType);
}

void PooledVirtualGrid::ActivateCell(int index, Vector2 corner, UpdateType updateType) {
	// Cells that are already active keep their container and content, so a grid may ask for
	// overlapping ranges.
	if (cells.Find(index)) return;
	auto& cell = cells.Activate(index, [this]() -> auto& { return MakeCell(); });
	// Set before the scheduler is told, because an immediate update may reach the adapter within
	// that call.
	cell.index = index;
	cell.visible = true;
	Rectangle& rectangle = cell.containerRect();
	rectangle.SetSize(metrics.cellSize);
	// The corner is measured downwards but anchored positions grow upwards: a corner at (150, 260)
	// becomes (150, -260).
	rectangle.SetAnchoredPosition({corner.x, -corner.y});
	scheduler->OnCellBecameVisible(index, cell, updateType);
}

void PooledVirtualGrid::ReturnCell(int index) {
	auto* cell = cells.Return(index);
	if (!cell) return;
	cell->visible = false;
	scheduler->OnCellBecameInvisible(index, *cell);
}

void PooledVirtualGrid::List(Members& m) {
	VirtualGrid::List(m);
	m("bufferRows", bufferRows);
}

} // namespace critters

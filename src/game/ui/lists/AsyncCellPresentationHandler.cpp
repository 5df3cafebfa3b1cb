/*
 * Queues presentations by frame number and forwards them to the grid's handler when Update reaches
 * their turn. Cells and headers share one queue and one frame counter, so together they keep to
 * the same rate. Immediate requests bypass the queue.
 */
#include "game/ui/lists/AsyncCellPresentationHandler.h"

#include "game/ui/lists/VirtualGridCellContainer.h"
#include "game/ui/lists/VirtualGridHeaderContainer.h"

namespace critters {

AsyncCellPresentationHandler::AsyncCellPresentationHandler(
	std::weak_ptr<IVirtualGridHandler> handler, int presentationDelayInFrames)
	: handler(std::move(handler)), presentationDelayInFrames(presentationDelayInFrames) {}

void AsyncCellPresentationHandler::OnCellBecameVisible(
	int dataIndex, VirtualGridCellContainer& container, UpdateType type) {
	PresentCell(dataIndex, container, type, false);
}

void AsyncCellPresentationHandler::OnCellBecameInvisible(int dataIndex, VirtualGridCellContainer& container) {
	// The handler is told even if the cell was still waiting, so it can get this call without an
	// earlier OnCellBecameVisible.
	Cancel(dataIndex);
	if (const auto adapter = handler.lock()) adapter->OnCellBecameInvisible(dataIndex, container);
}

void AsyncCellPresentationHandler::OnCellUpdate(int dataIndex, VirtualGridCellContainer& container, UpdateType type) {
	const Schedule* waiting = schedules.Find(dataIndex);
	// Replacing a waiting first presentation by an update would cost the handler its
	// OnCellBecameVisible.
	PresentCell(dataIndex, container, type, !waiting || waiting->isUpdate);
}

void AsyncCellPresentationHandler::PresentCell(
	int dataIndex, VirtualGridCellContainer& container, UpdateType type, bool isUpdate) {
	// Negative keys belong to headers: -1 is the header of group 0.
	if (dataIndex < 0) return;
	Present(dataIndex, type, isUpdate,
		[handler = handler, dataIndex, cell = Ref<VirtualGridCellContainer>(&container), isUpdate] {
			// Frames may have passed since scheduling, so both the handler and the cell are
			// checked again.
			const auto adapter = handler.lock();
			if (!adapter || !cell) return;
			if (isUpdate)
				adapter->OnCellUpdate(dataIndex, *cell);
			else
				adapter->OnCellBecameVisible(dataIndex, *cell);
		});
}

void AsyncCellPresentationHandler::Present(int key, UpdateType type, bool isUpdate, std::function<void()> present) {
	if (type == UpdateType::Immediate) {
		// Otherwise the older request would present the cell again later.
		schedules.Remove(key);
		return present();
	}
	// With a delay of 3 at frame 10 and a last turn at 4, the next turns are 13 and 16. Taking the
	// maximum keeps turns from landing in the past after an idle time.
	lastFrameScheduled = std::max(lastFrameScheduled, currentFrame) + presentationDelayInFrames;
	schedules.Set(key, {std::move(present), lastFrameScheduled, isUpdate});
}

// Skips the turns of the cancelled cell, so that the cells behind it are presented sooner.
void AsyncCellPresentationHandler::Cancel(int key) {
	if (!schedules.Remove(key)) return;
	// With a delay of 3, frame 10 and a last turn at 19, the counter moves to 13. At most two
	// turns remain ahead of it.
	currentFrame = std::max(
		currentFrame + presentationDelayInFrames, lastFrameScheduled - 2 * presentationDelayInFrames);
}

void AsyncCellPresentationHandler::Update() {
	for (auto& [key, schedule] : schedules) {
		if (schedule.minFrame > currentFrame) continue;
		// Removed first, since the adapter may schedule the same index again.
		const auto present = std::move(schedule.present);
		// The key is copied because it refers into the entry being removed.
		schedules.Remove(int{key});
		present();
	}
	// Counted after presenting: a delay of 2 set at frame 0 is due in the third Update.
	++currentFrame;
}

AsyncCellWithHeadersPresentationHandler::AsyncCellWithHeadersPresentationHandler(
	std::weak_ptr<IVirtualGridWithHeadersHandler> handler, int presentationDelayInFrames)
	: AsyncCellPresentationHandler(handler, presentationDelayInFrames), handler(std::move(handler)) {}

void AsyncCellWithHeadersPresentationHandler::OnHeaderBecameVisible(
	int groupIndex, VirtualGridHeaderContainer& container, UpdateType type) {
	Present(KeyOfHeader(groupIndex), type, false,
		[handler = handler, groupIndex, header = Ref<VirtualGridHeaderContainer>(&container)] {
			if (const auto adapter = handler.lock(); adapter && header)
				adapter->OnHeaderBecameVisible(groupIndex, *header);
		});
}

void AsyncCellWithHeadersPresentationHandler::OnHeaderBecameInvisible(
	int groupIndex, VirtualGridHeaderContainer& container) {
	Cancel(KeyOfHeader(groupIndex));
	if (const auto adapter = handler.lock()) adapter->OnHeaderBecameInvisible(groupIndex, container);
}

} // namespace critters

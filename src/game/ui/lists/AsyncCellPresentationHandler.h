#pragma once

#include "game/ui/lists/IVirtualGridHandler.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/scene/Ref.h"

#include <functional>
#include <memory>

namespace critters {

// A rate limiter between a virtual grid and its adapter: it presents one cell every few frames, so that a fast scroll
// or the first fill does not build dozens of cards in one frame. Cells that leave the viewport are released at once.
class AsyncCellPresentationHandler {
public:
	AsyncCellPresentationHandler(std::weak_ptr<IVirtualGridHandler> handler, int presentationDelayInFrames);
	virtual ~AsyncCellPresentationHandler() = default;

	void OnCellBecameVisible(int dataIndex, VirtualGridCellContainer& container, UpdateType type = UpdateType::Async);
	void OnCellBecameInvisible(int dataIndex, VirtualGridCellContainer& container);
	// If the first presentation of this index is still pending, the adapter gets OnCellBecameVisible in place of
	// OnCellUpdate.
	void OnCellUpdate(int dataIndex, VirtualGridCellContainer& container, UpdateType type);

	// Call once a frame. Presents the cells whose turn has come.
	void Update();
	// Cancels all pending presentations.
	void Dispose() { schedules.Clear(); }

protected:
	// Presents at once, or schedules the presentation. Replaces one that is pending under the same key.
	void Present(int key, UpdateType type, bool isUpdate, std::function<void()> present);
	void Cancel(int key);

private:
	struct Schedule {
		std::function<void()> present;
		int minFrame = 0;
		bool isUpdate = false;
	};
	void PresentCell(int dataIndex, VirtualGridCellContainer& container, UpdateType type, bool isUpdate);

	std::weak_ptr<IVirtualGridHandler> handler;
	int presentationDelayInFrames;
	int currentFrame = 0;
	int lastFrameScheduled = 0;
	OrderedMap<int, Schedule> schedules;
};

// The rate limiter of a grouped grid. Headers are scheduled together with the cells.
class AsyncCellWithHeadersPresentationHandler : public AsyncCellPresentationHandler {
public:
	AsyncCellWithHeadersPresentationHandler(
		std::weak_ptr<IVirtualGridWithHeadersHandler> handler, int presentationDelayInFrames);

	void OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container, UpdateType type);
	void OnHeaderBecameInvisible(int groupIndex, VirtualGridHeaderContainer& container);

private:
	// Cells use their index as key, headers negative numbers.
	static int KeyOfHeader(int groupIndex) { return ~groupIndex; }

	std::weak_ptr<IVirtualGridWithHeadersHandler> handler;
};

} // namespace critters

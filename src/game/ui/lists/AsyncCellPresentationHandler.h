#pragma once

#include "base/collections/OrderedMap.h"
#include "engine/scene/Ref.h"
#include "game/ui/lists/IVirtualGridHandler.h"

#include <functional>
#include <memory>

// Stands between a grid and its adapter as a rate limiter: one cell is presented every so many frames, so that a fast
// scroll or the first fill never builds dozens of cards in one frame. What leaves the view is released at once.
class AsyncCellPresentationHandler {
public:
	AsyncCellPresentationHandler(std::weak_ptr<IVirtualGridHandler> handler, int presentationDelayInFrames);
	virtual ~AsyncCellPresentationHandler() = default;

	void OnCellBecameVisible(int dataIndex, VirtualGridCellContainer& container, UpdateType type = UpdateType::Async);
	void OnCellBecameInvisible(int dataIndex, VirtualGridCellContainer& container);
	// While the first presentation of the index is still waiting, the adapter gets that instead of an update.
	void OnCellUpdate(int dataIndex, VirtualGridCellContainer& container, UpdateType type);

	// One frame: presents what is due.
	void Update();
	// Drops what is waiting.
	void Dispose() { schedules.Clear(); }

protected:
	// Presents now or in its turn, in place of what waits under that key.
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

// The same for a grouped grid, whose headers take their turns among the cells.
class AsyncCellWithHeadersPresentationHandler : public AsyncCellPresentationHandler {
public:
	AsyncCellWithHeadersPresentationHandler(
		std::weak_ptr<IVirtualGridWithHeadersHandler> handler, int presentationDelayInFrames);

	void OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container, UpdateType type);
	void OnHeaderBecameInvisible(int groupIndex, VirtualGridHeaderContainer& container);

private:
	// Cells have the keys from 0 up, headers the negative ones.
	static int KeyOfHeader(int groupIndex) { return ~groupIndex; }

	std::weak_ptr<IVirtualGridWithHeadersHandler> handler;
};

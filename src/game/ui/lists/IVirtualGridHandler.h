#pragma once

#include "base/Enum.h"

class VirtualGridCellContainer;
class VirtualGridHeaderContainer;

// Whether a refresh is presented inside the call, or spread over the next frames.
ENUM(UpdateType, Immediate, Async);

// The adapter between a virtual grid and a screen's data: it puts a content view into each container that the grid
// shows. Containers are reused, so any of them may arrive for any index.
class IVirtualGridHandler {
public:
	virtual ~IVirtualGridHandler() = default;
	virtual void OnCellBecameVisible(int index, VirtualGridCellContainer& container) = 0;
	// Also comes for an index that scrolled out before it was presented; the container is empty then.
	virtual void OnCellBecameInvisible(int index, VirtualGridCellContainer& container) = 0;
	virtual void OnCellUpdate(int index, VirtualGridCellContainer& container) = 0;
};

// The adapter of a grouped grid. Cells go by their global index: their position when all groups are laid end to end.
class IVirtualGridWithHeadersHandler : public IVirtualGridHandler {
public:
	virtual void OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container) = 0;
	virtual void OnHeaderBecameInvisible(int groupIndex, VirtualGridHeaderContainer& container) = 0;
};

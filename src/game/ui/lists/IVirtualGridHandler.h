#pragma once

#include "velmora/base/Enum.h"

namespace critters {

class VirtualGridCellContainer;
class VirtualGridHeaderContainer;

// Whether cells are refreshed before the call returns, or spread over the next frames.
ENUM(UpdateType, Immediate, Async);

// The adapter between a virtual grid and a screen's data. It puts a content view into each container that becomes
// visible, and takes it back when the container leaves the viewport. Containers are recycled, so any container may come
// with any index.
class IVirtualGridHandler {
public:
	virtual ~IVirtualGridHandler() = default;
	virtual void OnCellBecameVisible(int index, VirtualGridCellContainer& container) = 0;
	// The container is empty if the cell left the viewport before it was presented.
	virtual void OnCellBecameInvisible(int index, VirtualGridCellContainer& container) = 0;
	virtual void OnCellUpdate(int index, VirtualGridCellContainer& container) = 0;
};

// The adapter of a grouped grid. The cells of all groups are numbered through: an index is global, not relative to its
// group.
class IVirtualGridWithHeadersHandler : public IVirtualGridHandler {
public:
	virtual void OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container) = 0;
	virtual void OnHeaderBecameInvisible(int groupIndex, VirtualGridHeaderContainer& container) = 0;
};

} // namespace critters

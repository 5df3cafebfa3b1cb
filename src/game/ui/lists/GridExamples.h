#pragma once

#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/lists/VirtualVerticalGridScrollWithHeaders.h"

namespace critters {

// The smallest adapters for virtual grids, as examples. To see one run: `./preview template SimpleVirtualGridExample`.

// A grid of a thousand numbered items.
class SimpleVirtualGridExample : public Component, public IVirtualGridHandler {
public:
	void OnStarted() override;
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override;
	void OnCellBecameInvisible(int, VirtualGridCellContainer& container) override { container.SetContent(nullptr); }
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override {
		OnCellBecameVisible(index, container);
	}
	void List(Members& m) override;

private:
	Ref<VirtualVerticalGridScrollV2> grid;
	int itemCount = 1000;
};

// A grouped grid of first names, with a header for each initial.
class VirtualScrollWithHeadersExample : public Component, public IVirtualGridWithHeadersHandler {
public:
	void OnStarted() override;
	void OnHeaderBecameVisible(int groupIndex, VirtualGridHeaderContainer& container) override;
	void OnHeaderBecameInvisible(int, VirtualGridHeaderContainer& container) override { container.SetContent(nullptr); }
	void OnCellBecameVisible(int index, VirtualGridCellContainer& container) override;
	void OnCellBecameInvisible(int, VirtualGridCellContainer& container) override { container.SetContent(nullptr); }
	void OnCellUpdate(int index, VirtualGridCellContainer& container) override {
		OnCellBecameVisible(index, container);
	}
	void List(Members& m) override;

private:
	Ref<VirtualVerticalGridScrollWithHeaders> grid;
	std::vector<std::string> letters;
	std::vector<std::string> names; // all groups one after another, so the global cell index is the position here
};

} // namespace critters

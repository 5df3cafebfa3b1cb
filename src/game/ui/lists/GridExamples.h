#pragma once

#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/lists/VirtualVerticalGridScrollWithHeaders.h"

// The smallest adapters, to read before writing one: `./preview template SimpleVirtualGridExample`.

// A thousand numbered items. Each container keeps the one label that it was given.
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

// First names, grouped by their first letter.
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
	std::vector<std::string> names; // group after group, so that a global index finds its name
};

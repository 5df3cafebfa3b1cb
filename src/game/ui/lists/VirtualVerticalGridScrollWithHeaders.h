#pragma once

#include "game/ui/lists/VirtualGrid.h"
#include "game/ui/lists/VirtualGridHeaderContainer.h"

// A virtual grid whose items stand in groups, each below a header of the full width; the equipment screens have one
// group for each set. An empty group keeps its header. A view takes the template "GroupedGridFace".
class VirtualVerticalGridScrollWithHeaders : public PooledVirtualGrid {
public:
	VirtualVerticalGridScrollWithHeaders() { bufferRows = 2; }

	// Once. The grid is loaded when this returns. Rows are as far apart as the columns turn out to be.
	void Initialize(std::weak_ptr<IVirtualGridWithHeadersHandler> handler, const std::vector<int>& groupCellCounts,
		Vector2 cellSize, float headerHeight, Vector2 spacing, Vector2 minPadding, int delayPresentationInFrames,
		Motion pointerDownMotion, std::function<void()> onLoadCompleted = {});
	// Everything in view is released and presented afresh, even when the counts are the same.
	void UpdateGroupCounts(const std::vector<int>& newGroupCellCounts, UpdateType updateType);

	// Null while the group is out of view.
	VirtualGridHeaderContainer* GetHeaderContainer(int groupIndex) const { return headers.Find(groupIndex); }

private:
	// Distances count down from the content's top.
	struct CellGroup {
		int firstCell = 0; // global index
		int cellCount = 0;
		float headerY = 0;
		float contentY = 0;
		float groupHeight = 0;
	};
	struct VisibleSet {
		std::vector<int> headers;
		OrderedMap<int, Vector2> cells; // their corners, by global index
	};

	void BuildGroups(const std::vector<int>& cellCounts);
	VisibleSet CalculateVisibleRange() const;
	void UpdateVisibleCells() override { Show(CalculateVisibleRange(), UpdateType::Async); }
	void Show(const VisibleSet& visible, UpdateType updateType);
	void ActivateHeader(int groupIndex, UpdateType updateType);

	float headerHeight = 0;
	std::vector<CellGroup> groups;
	ContainerPool<VirtualGridHeaderContainer> headers;
	std::shared_ptr<AsyncCellWithHeadersPresentationHandler> headerScheduler;
};

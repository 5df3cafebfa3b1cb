#pragma once

#include "game/ui/lists/VirtualGrid.h"
#include "game/ui/lists/VirtualGridHeaderContainer.h"

namespace critters {

// A virtual grid with groups. Each group has a header of the full width, also when it is empty. The equipment screens
// use it with one group for each set. A view includes it by the template "GroupedGridFace".
class VirtualVerticalGridScrollWithHeaders : public PooledVirtualGrid {
public:
	VirtualVerticalGridScrollWithHeaders() { bufferRows = 2; }

	// Call once. The grid is loaded when this returns. The vertical spacing is set to the horizontal one that results
	// from the width.
	void Initialize(std::weak_ptr<IVirtualGridWithHeadersHandler> handler, const std::vector<int>& groupCellCounts,
		Vector2 cellSize, float headerHeight, Vector2 spacing, Vector2 minPadding, int delayPresentationInFrames,
		Motion pointerDownMotion, std::function<void()> onLoadCompleted = {});
	// Releases and presents everything in the viewport again, even when the counts have not changed.
	void UpdateGroupCounts(const std::vector<int>& newGroupCellCounts, UpdateType updateType);
	// Brings the cell with this global index as near to the middle of the viewport as the content's edges allow.
	void ScrollToCell(int index);

	// Null while the header is outside the viewport.
	VirtualGridHeaderContainer* GetHeaderContainer(int groupIndex) const { return headers.Find(groupIndex); }

private:
	// Heights and positions, measured downwards from the top of the content.
	struct CellGroup {
		int firstCell = 0; // global index
		int cellCount = 0;
		float headerY = 0;
		float contentY = 0;
		float groupHeight = 0;
	};
	struct VisibleSet {
		std::vector<int> headers;
		OrderedMap<int, Vector2> cells; // top left corners by global index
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

} // namespace critters

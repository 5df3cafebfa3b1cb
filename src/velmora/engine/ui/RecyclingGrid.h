#pragma once

#include "velmora/engine/ui/Scroller.h"

namespace velmora {

// A virtualized grid of equal cells, with as many columns as fit. Like the Scroller, it has cells only for what is
// visible.
class RecyclingGrid : public Scroller, public IRowSource {
public:
	Ref<Object> cell;
	Vector2 smallestCell{100, 100};
	// How much of a row's spare width its cells take, from 0 to 1. They keep their aspect ratio.
	float growth = 0;

	// Shows so many cells from the start; `fill` is called for each one that comes into view.
	void Show(int count, std::function<void(Object& cell, int index)> fill);
	// Fills the cells in view anew.
	void Refresh();

	int RowCount(Scroller& scroller) override;
	float RowHeight(Scroller& scroller, int index) override;
	RowView& ViewOf(Scroller& scroller, int index) override;
	void List(Members& m) override;

private:
	void MakeRow();
	void Fill(RowView& row, int index);

	std::function<void(Object&, int)> fill_;
	Ref<RowView> row;
	Vector2 cellSize;
	int columns = 1;
	int count = 0;
};

} // namespace velmora

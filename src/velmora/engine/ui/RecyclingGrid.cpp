/*
 * Shows a number of items as rows of equal cells and serves as the row source of its own Scroller
 * base. Show settles the content to learn its width, builds an inactive sample row and reloads.
 * The scroller then asks for the row count, heights and views, and ViewOf takes a view made from
 * the sample and fills its cells.
 */
#include "velmora/engine/ui/RecyclingGrid.h"

#include "velmora/engine/ui/RecyclingCell.h"

#include <algorithm>

namespace velmora {

void RecyclingGrid::List(Members& m) {
	Scroller::List(m);
	m("cell", cell)("smallestCell", smallestCell)("growth", growth);
}

void RecyclingGrid::Show(int newCount, std::function<void(Object&, int)> fill) {
	count = newCount;
	fill_ = std::move(fill);
	content->SettleNow();
	MakeRow();
	SetSource(std::shared_ptr<IRowSource>(SharedFrom(this), this));
	Reload();
}

void RecyclingGrid::MakeRow() {
	const float room = content->width();
	// n cells need n - 1 gaps, so one spacing is added to both sides of the division. Room 350,
	// cell width 100 and spacing 10 give 360 / 110, rounded down to 3 columns.
	columns = std::max(1, static_cast<int>((room + spacing) / (smallestCell.x + spacing)));
	const auto cells = static_cast<float>(columns);
	const float spare = std::max(0.0f, room - cells * smallestCell.x - (cells - 1) * spacing);
	// In that example 30 are spare, 10 per cell. Growth 1 scales the cells by 1.1 to a width of
	// 110, and the height by the same factor.
	cellSize = smallestCell * (1 + spare / cells * std::clamp(growth, 0.0f, 1.0f) / smallestCell.x);
	const float used = cells * cellSize.x + (cells - 1) * spacing;

	// The existing views follow the old sample row, so they go before it does.
	DestroyViews();
	if (row) row->object().Destroy();
	Object& made = Object::Make("Row", &content->object());
	made.SetActive(false);
	made.Add<Rectangle>();
	row = &made.Add<RowView>();
	for (int i = 0; i < columns; ++i) {
		Object& copy = cell->Copy(&made);
		copy.SetActive(true);
		auto* rectangle = copy.transform().rectangle();
		rectangle->SetAnchors({0.5f, 0.5f});
		rectangle->SetSize(cellSize);
		rectangle->SetPivot({0.5f, 0.5f});
		// Centres the row: three cells of 110 with gaps of 10 use 350 and stand at -120, 0 and
		// 120.
		rectangle->SetAnchoredPosition({(cellSize.x - used) / 2 + static_cast<float>(i) * (cellSize.x + spacing), 0});
	}
}

void RecyclingGrid::Refresh() {
	for (int i = 0; i < rowCount(); ++i) {
		if (RowView* view = ViewAt(i)) Fill(*view, i);
	}
}

// Rounds up, so 7 items in 3 columns make 3 rows.
int RecyclingGrid::RowCount(Scroller&) { return (count + columns - 1) / columns; }

float RecyclingGrid::RowHeight(Scroller&, int) { return cellSize.y; }

RowView& RecyclingGrid::ViewOf(Scroller&, int index) {
	RowView& view = TakeView(*row);
	Fill(view, index);
	return view;
}

void RecyclingGrid::Fill(RowView& view, int index) {
	const auto cells = view.object().children();
	for (int i = 0; i < static_cast<int>(cells.size()); ++i) {
		// With those 7 items, row 2 holds the numbers 6, 7 and 8; the last two cells are switched
		// off and not filled.
		const int number = index * columns + i;
		cells[i]->SetActive(number < count);
		if (auto* recycled = cells[i]->Find<RecyclingCell>()) {
			recycled->dataIndex = number < count ? number : -1;
			recycled->containerTransform = &view.object();
		}
		if (number < count) fill_(*cells[i], number);
	}
}

} // namespace velmora

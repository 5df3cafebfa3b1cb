/*
 * Positions the cells of a table row by row. Words are measured before the grid and the column
 * widths are built. Each row is then placed, its lowest bottom edge is found, and the cells ending
 * in it are stretched to that edge. If the row crosses a page break, it is placed again further
 * down. The extent collected in maxRight and maxBottom finally gives the table's own edges.
 */
#include "velmora/platform/html/layout/CssLayoutEngineTable.h"

#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/boxes/SpecialBoxes.h"
#include "velmora/platform/html/dom/DomUtils.h"
#include "velmora/platform/html/layout/BoxLayout.h"

namespace velmora::Html {

namespace {

// Returns the cell whose bottom edge is that of this row: the cell itself, or the spanning cell of a placeholder.
// Otherwise null.
CssBox* CellEndingIn(std::size_t row, const TableGrid::Cell& cell) {
	if (const auto* placeholder = dynamic_cast<const CssSpacingBox*>(&cell.box)) {
		return placeholder->endRow == row ? &placeholder->extendedBox : nullptr;
	}
	return cell.rowSpan == 1 ? &cell.box : nullptr;
}

// The lowest edge of the rectangles within the box, or 0 if there are none.
double GetMaximumBottom(CssBox& box) {
	double bottom = 0;
	DomUtils::ForEachBox(box, [&](const CssBox& each) {
		for (const RRect& rectangle : each.layout().rectangles) bottom = std::max(bottom, rectangle.bottom());
	});
	return bottom;
}

void ApplyCellVerticalAlignment(CssBox& cell) {
	const std::string_view alignment = cell[CssProperty::VerticalAlign];
	if (alignment != "bottom" && alignment != "middle") return;
	// If the content ends at 60 in a cell whose inner bottom is 100, it moves down by 40 for
	// "bottom" and by 20 for "middle". The cell must have its final height by now, so StretchRow
	// sets that first.
	const double free = cell.clientBottom() - GetMaximumBottom(cell);
	for (const auto& child : cell.boxes()) child->OffsetTop(alignment == "middle" ? free / 2 : free);
}

} // namespace

void CssLayoutEngineTable::PerformLayout(BoxLayout& pass, CssBox& table) {
	pass.container.Guard(HtmlRenderErrorType::Layout, "Failed table layout", [&] {
		DomUtils::ForEachBox(table, [&](CssBox& box) {
			pass.budget.Spend(2);
			pass.MeasureWordsSize(box);
		});
		CssLayoutEngineTable(pass, table).LayoutCells();
	});
}

CssLayoutEngineTable::CssLayoutEngineTable(BoxLayout& pass, CssBox& table)
	: pass(pass), table(table), grid(table, pass.budget), columns(grid, pass.budget) {}

void CssLayoutEngineTable::LayoutCells() {
	// Has to come before the inner edges of the table are read.
	table.SetAllSides(CssProperty::PaddingTop, "0");
	const double top = std::max(table.clientTop() + grid.spacing.height, 0.0);
	RPoint cursor{AlignTable(), top};

	// A row is moved to a new page only once: if it does not fit there, it fits nowhere.
	std::size_t firstMovable = 0;
	for (std::size_t row = 0; row < grid.rows.size();) {
		PlaceRow(row, cursor);
		StretchRow(row);
		const std::optional<double> nextPage = row >= firstMovable ? FindPageBreak(row) : std::nullopt;
		if (!nextPage) {
			cursor.y = maxBottom + grid.spacing.height;
			++row;
			continue;
		}
		// Keeps the first row together with the second one.
		if (row == 1 && firstMovable == 0) row = 0;
		firstMovable = row + 1;
		cursor.y = *nextPage;
		// PlaceRow only ever raises maxBottom, so the bottom of the abandoned placement must be
		// dropped.
		maxBottom = 0;
	}

	maxRight = std::max(maxRight, table.location().x + table.actualWidth());
	table.SetActualRight(maxRight + grid.spacing.width + table.actualBorderWidth(Border::Right));
	// Without rows, maxBottom is still 0 and the top edge takes its place.
	table.SetActualBottom(std::max(maxBottom, top) + grid.spacing.height + table.actualBorderWidth(Border::Bottom));
}

// "text-align" aligns the table itself. Returns the x position of the first column.
double CssLayoutEngineTable::AlignTable() {
	double left = maxRight = std::max(table.clientLeft() + grid.spacing.width, 0.0);
	const std::string_view alignment = table[CssProperty::TextAlign];
	if (alignment != "center" && alignment != "right") return left;
	const double free = columns.availableWidth() - columns.GetWidthSum();
	left = alignment == "right" ? free : left + free / 2;
	// Moves the table so that its left inset and the first gap end exactly at the first column.
	table.SetLocation({left - table.inset(Border::Left) - grid.spacing.width, table.location().y});
	return left;
}

void CssLayoutEngineTable::PlaceRow(std::size_t row, RPoint start) {
	// Cells beyond the number of columns are not placed.
	for (const TableGrid::Cell& cell :
		std::span(grid.rows[row]).first(std::min(grid.rows[row].size(), grid.columnCount))) {
		// Location and width must be set before the layout call, which leaves them alone for
		// cells.
		cell.box.SetLocation(start);
		cell.box.size = {columns.WidthOf(cell), 0};
		pass.PerformLayout(cell.box);
		// A spanning cell counts in the last row it covers, so it does not make its first row
		// taller.
		if (const CssBox* ending = CellEndingIn(row, cell)) maxBottom = std::max(maxBottom, ending->actualBottom());
		maxRight = std::max(maxRight, cell.box.actualRight());
		// Continues from the real right edge, so a cell that became wider than its column pushes
		// the next one along.
		start.x = cell.box.actualRight() + grid.spacing.width;
	}
}

void CssLayoutEngineTable::StretchRow(std::size_t row) {
	for (const TableGrid::Cell& cell : grid.rows[row]) {
		CssBox* ending = CellEndingIn(row, cell);
		if (!ending) continue;
		// This may be a spanning cell placed several rows earlier, which gets its final height
		// only now.
		ending->SetActualBottom(maxBottom);
		ApplyCellVerticalAlignment(*ending);
	}
}

std::optional<double> CssLayoutEngineTable::FindPageBreak(std::size_t row) const {
	if (table[CssProperty::PageBreakInside] != "avoid") return std::nullopt;
	for (const TableGrid::Cell& cell : grid.rows[row]) {
		// The first cell crossing a break decides for the whole row: at y 950 with a distance of
		// 51, the row restarts at 1001.
		if (const auto distance = pass.BreakPage(cell.box.bounds())) return cell.box.location().y + *distance;
	}
	return std::nullopt;
}

} // namespace velmora::Html

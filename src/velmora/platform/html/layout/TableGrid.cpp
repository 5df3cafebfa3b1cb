/*
 * Reads a table's box tree into rows of cells and a list of columns. Rows are sorted into header,
 * body and footer, then body cells with a row span put placeholders into the rows below them. Only
 * after that are the rows read, so placeholders appear as cells of their own. The insertion
 * changes the box tree itself, so a flag in the table's layout keeps a later grid from repeating
 * it. GetTableSpacing needs no grid and works from the boxes alone.
 */
#include "velmora/platform/html/layout/TableGrid.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/platform/html/WorkBudget.h"
#include "velmora/platform/html/boxes/SpecialBoxes.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr std::size_t StepsPerPlaceholder = 400;
constexpr std::size_t RowsToEstimateFrom = 30;

using Boxes = std::vector<CssBox*>;

RSize SpacingOf(const CssBox& table) {
	return table[CssProperty::BorderCollapse] == "collapse" ? RSize{-1, -1} : table.actualBorderSpacing();
}

// Rounds before limiting: 2.6 gives 3, and 0 gives 1. Since the result is at least 1, callers can
// subtract 1 without wrapping around.
std::size_t ClampSpan(double span, std::size_t limit) {
	return static_cast<std::size_t>(std::clamp(std::nearbyint(span), 1.0, static_cast<double>(limit)));
}

std::size_t SpanOfCell(const CssBox& cell, std::string_view attribute, std::size_t limit) {
	std::int32_t span = 1;
	if (const std::string_view text = cell.GetAttribute(attribute); text.size() <= LongestNumber) TryParse(text, span);
	return ClampSpan(span, limit);
}

std::size_t ColumnSpanOf(const CssBox& cell) { return SpanOfCell(cell, "colspan", TableGrid::MaxColumnSpan); }

std::size_t SpanOfColumn(const CssBox& column) {
	return ClampSpan(CssValueParser::ParseNumber(column.GetAttribute("span"), 1), TableGrid::MaxColumnSpan);
}

std::vector<TableGrid::Cell> CellsOf(const CssBox& row) {
	std::vector<TableGrid::Cell> cells;
	for (const auto& box : row.boxes()) {
		// Only boxes in the row itself are counted, so a row span from above shifts a cell only
		// once its placeholder has been inserted.
		const std::size_t column = cells.empty() ? 0 : cells.back().column + cells.back().columnSpan;
		cells.push_back({*box, column, ColumnSpanOf(*box), SpanOfCell(*box, "rowspan", TableGrid::MaxRowSpan)});
	}
	return cells;
}

struct Sections {
	Boxes header, body, footer;
};

// Further header and footer groups count as one body row. Captions are ignored.
Sections SortRows(const CssBox& table) {
	// The optionals tell a first group without rows from no group at all, so a second header group
	// goes to the body even if the first was empty.
	std::optional<Boxes> header, footer;
	Boxes body;
	for (const auto& child : table.boxes()) {
		const std::string_view display = child->display();
		Boxes inside;
		for (const auto& row : child->boxes()) inside.push_back(row.get());
		if (display == "table-header-group" && !header)
			header = inside;
		else if (display == "table-footer-group" && !footer)
			footer = inside;
		else if (display == "table-row-group")
			std::ranges::copy_if(
				inside, std::back_inserter(body), [](CssBox* row) { return row->display() == "table-row"; });
		else if (display == "table-row" || display == "table-header-group" || display == "table-footer-group")
			body.push_back(child.get());
	}
	return {header.value_or(Boxes()), body, footer.value_or(Boxes())};
}

std::vector<const CssBox*> ListColumns(const CssBox& table, WorkBudget& budget) {
	std::vector<const CssBox*> columns;
	const auto add = [&](const CssBox& column) {
		budget.Spend(50 * SpanOfColumn(column));
		columns.insert(columns.end(), SpanOfColumn(column), &column);
	};
	for (const auto& child : table.boxes()) {
		const bool isGroup = child->display() == "table-column-group";
		// A group without children stands for columns itself, by its own span. Otherwise its
		// children are used instead.
		if (child->display() == "table-column" || (isGroup && child->boxes().empty())) add(*child);
		if (!isGroup) continue;
		for (const auto& column : child->boxes()) add(*column);
	}
	return columns;
}

// Rows that end before the cell's column get no placeholder.
void InsertPlaceholders(
	const TableGrid::Cell& cell, std::span<CssBox* const> rowsBelow, std::size_t startRow, WorkBudget& budget) {
	for (CssBox* row : rowsBelow.first(std::min(cell.rowSpan - 1, rowsBelow.size()))) {
		budget.Spend(StepsPerPlaceholder + 4 * row->boxes().size());
		std::size_t column = 0;
		std::size_t position = 0;
		while (position < row->boxes().size() && column < cell.column)
			column += ColumnSpanOf(*row->boxes()[position++]);
		// For a cell in column 2, a row with spans of 1, 1 and 1 gets the placeholder before its
		// third box. With spans of 1, 2 and 1, the count jumps from 1 to 3, so the row is skipped.
		if (position == row->boxes().size() || column != cell.column) continue;
		row->Insert(position, std::make_unique<CssSpacingBox>(cell.box, startRow, cell.rowSpan));
	}
}

} // namespace

TableGrid::TableGrid(CssBox& table, WorkBudget& budget)
	: table(table), spacing(SpacingOf(table)), columns(ListColumns(table, budget)), columnCount(columns.size()) {
	const auto [header, body, footer] = SortRows(table);
	if (!std::exchange(table.layout().tableFixed, true)) {
		for (std::size_t row = 0; row < body.size(); ++row) {
			// Rows are read from top to bottom, each after the rows above have inserted into it,
			// so a cell's column takes their placeholders into account. The start row is counted
			// from the first header row.
			for (const Cell& cell : CellsOf(*body[row])) {
				InsertPlaceholders(cell, std::span(body).subspan(row + 1), header.size() + row, budget);
			}
		}
	}
	for (const Boxes* section : {&header, &body, &footer}) {
		for (const CssBox* row : *section) {
			rows.push_back(CellsOf(*row));
			if (columns.empty()) columnCount = std::max(columnCount, row->boxes().size());
		}
	}
}

double GetTableSpacing(const CssBox& table) {
	std::size_t columns = 0;
	std::size_t rows = 0;
	const auto countRow = [&](const CssBox& row) {
		++rows;
		if (row.display() == "table-row") columns = std::max(columns, row.boxes().size());
	};
	for (const auto& child : table.boxes()) {
		if (child->display() == "table-column") columns += SpanOfColumn(*child);
		if (child->display() == "table-row") countRow(*child);
		if (child->display() == "table-row-group") {
			for (const auto& row : child->boxes()) countRow(*row);
		}
		// Checked after each child of the table, so the rows of a group are counted in full even
		// beyond the limit.
		if (rows > RowsToEstimateFrom) break;
	}
	return static_cast<double>(columns + 1) * SpacingOf(table).width;
}

} // namespace velmora::Html

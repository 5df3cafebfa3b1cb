/*
 * Turns a table's grid into column widths, all within the constructor; the public methods only
 * read the result. A width of NaN marks a column as unknown. Specified widths are taken first and
 * the rest is filled in from the measured content, after which every column is known. The later
 * steps correct the widths for the cells' minimums, the available width and "max-width", each
 * starting from what the step before it left. Work that grows with spans and columns is charged to
 * the budget along the way.
 */
#include "velmora/platform/html/layout/TableColumns.h"

#include "velmora/platform/html/css/CssLength.h"
#include "velmora/platform/html/layout/BoxLayout.h"

namespace velmora::Html {

namespace {

constexpr double DefaultMaxWidth = 9999;
constexpr double Tolerance = 0.1;
constexpr int MaxAdjustmentRounds = 15;
// From this column on, the first width specified for a column is final.
constexpr std::size_t ColumnsAlwaysExamined = 20;

} // namespace

// Members are initialized in the order of their declaration, which matters here: SpecifiedLength
// and SpacingAndBorders read grid, and cellSpace reads availableWidth_. The table must have a
// parent box.
TableColumns::TableColumns(const TableGrid& grid, WorkBudget& budget)
	: grid(grid),
	  budget(budget),
	  columns(grid.columnCount),
	  availableWidth_(SpecifiedLength(CssProperty::Width).value_or(grid.table.parentBox()->availableWidth())),
	  cellSpace(availableWidth_ - SpacingAndBorders()) {
	// Later steps use columns.size() - 1 as an index, which would wrap around for a table without
	// columns.
	if (columns.empty()) return;
	TakeSpecifiedWidths();
	MeasureContent(true);
	if (SpecifiedLength(CssProperty::Width))
		FillSpecifiedTable();
	else
		FitToContent();
	MeasureMinimums();
	EnforceMinimumSize();
	ShrinkToAvailableWidth();
	EnforceMaximumSize();
}

double TableColumns::GetWidthSum() const {
	if (!std::ranges::all_of(columns, &Column::isKnown)) {
		throw InvalidOperationException("CssTable Algorithm error: There's a NaN in column widths");
	}
	return SumOfKnown() + SpacingAndBorders();
}

double TableColumns::WidthOf(const TableGrid::Cell& cell) const {
	const std::size_t end = std::min(cell.column + cell.columnSpan, columns.size());
	// The spacing between spanned columns belongs to the cell: 50, 60 and 70 with a spacing of 2
	// make 184.
	double width = static_cast<double>(cell.columnSpan - 1) * grid.spacing.width;
	for (std::size_t column = cell.column; column < end; ++column) width += columns[column].width;
	return width;
}

void TableColumns::TakeSpecifiedWidths() {
	for (std::size_t index = 0; index < grid.columns.size(); ++index) {
		const std::string_view text = (*grid.columns[index])[CssProperty::Width];
		budget.SpendOnText(text.size());
		const CssLength width(text);
		if (width.number() <= 0) continue;
		if (width.isPercentage())
			columns[index].width = width.number() * cellSpace;
		else if (width.unit() == CssUnit::Pixels || width.unit() == CssUnit::None)
			columns[index].width = width.number();
	}
	// A single column element, even one without a width, keeps the widths of the cells from being
	// used.
	if (!grid.columns.empty()) return;

	for (const auto& row : grid.rows) {
		for (std::size_t position = 0; position < row.size(); ++position) {
			const auto& [box, column, span, rowSpan] = row[position];
			if (box.display() != "table-cell" || (position >= ColumnsAlwaysExamined && columns[position].isKnown()))
				continue;
			const double width = box.ResolveLength(box[CssProperty::Width], cellSpace) / static_cast<double>(span);
			if (width <= 0) continue;
			// std::fmax ignores a NaN operand, so the first width replaces an unknown one and
			// later ones can only widen the column. std::max would keep the NaN.
			for (Column& each : Spanned(position, span)) each.width = std::fmax(each.width, width);
		}
	}
}

void TableColumns::MeasureContent(bool onlyUnknown) {
	for (Column& column : columns) column.content = {};
	for (const auto& row : grid.rows) {
		for (const TableGrid::Cell& cell : row) {
			const std::size_t first = std::min(cell.column, columns.size() - 1);
			if (onlyUnknown && columns[first].isKnown()) continue;
			const IntrinsicWidths content = GetMinMaxWidth(cell.box, budget);
			const auto span = static_cast<double>(cell.columnSpan);
			for (Column& column : Spanned(first, cell.columnSpan)) {
				// A cell's widths are divided equally among its columns: 90 and 300 over a span of
				// 3 count as 30 and 100.
				column.content = {
					std::max(column.content.min, content.min / span), std::max(column.content.max, content.max / span)};
			}
		}
	}
}

// Columns whose content needs less than an equal share get what they need; the others share the rest. If all are
// satisfied, the remaining width goes to columns without a specified width, or to all in proportion.
void TableColumns::FillSpecifiedTable() {
	std::vector<Column*> open;
	for (Column& column : columns) {
		if (!column.isKnown()) open.push_back(&column);
	}
	double occupied = SumOfKnown();
	std::size_t unknown = open.size();
	const auto share = [&](std::size_t among) { return (cellSpace - occupied) / static_cast<double>(among); };
	// A column that needs less than its share raises the share of the others, so the rounds repeat
	// until no further column settles. With 300 to share and contents of 50, 200 and 80, the first
	// round settles 50 and 80, and the remaining 170 go to the second column.
	for (std::size_t before = 0; before != unknown;) {
		before = unknown;
		budget.Spend(open.size());
		for (Column* column : open) {
			if (column->isKnown() || !(share(unknown) > column->content.max)) continue;
			column->width = column->content.max;
			occupied += column->width;
			--unknown;
		}
	}
	for (Column* column : open) {
		if (!column->isKnown()) column->width = share(unknown);
	}
	if (unknown > 0 || occupied >= cellSpace) return;
	for (Column* column : open) column->width += share(open.size());
	if (!open.empty()) return;
	// Reached only if every column has a specified width. The columns keep their proportions: 100
	// and 200 in a space of 600 become 200 and 400.
	for (Column& column : columns) column.width += (cellSpace - occupied) * column.width / occupied;
}

void TableColumns::FitToContent() {
	for (Column& column : columns) {
		if (!column.isKnown()) column.width = column.content.min;
	}
	double occupied = SumOfKnown();
	for (std::size_t index = 0; index < columns.size(); ++index) {
		Column& column = columns[index];
		if (column.content.max <= column.width) continue;
		// Each column is offered an equal part of the free space, and what it does not need passes
		// to the columns after it. With a space of 300, minimums of 50 and contents of 80 and 400,
		// the first gets 80 and the second 220.
		const double share = (cellSpace - occupied) / static_cast<double>(columns.size() - index);
		const double width = std::min(column.width + share, column.content.max);
		occupied += width - std::exchange(column.width, width);
	}
}

// If a spanning cell needs more than its other columns provide, its last column grows.
void TableColumns::MeasureMinimums() {
	for (const auto& row : grid.rows) {
		for (const TableGrid::Cell& cell : row) {
			budget.Spend(cell.columnSpan);
			const std::size_t last = cell.column + cell.columnSpan - 1;
			double spanned = static_cast<double>(cell.columnSpan - 1) * grid.spacing.width;
			for (std::size_t index = cell.column; index < std::min(last, columns.size()); ++index)
				spanned += columns[index].minWidth;
			double& minWidth = columns[std::min(last, columns.size() - 1)].minWidth;
			// If a cell needs 100 and spans two columns with minimums of 40 and 20 and a spacing
			// of 2, the second minimum rises to 58.
			minWidth = std::max(minWidth, GetMinimumWidth(cell.box, budget) - spanned);
		}
	}
}

// A column that is too narrow takes width from the column to its right.
void TableColumns::EnforceMinimumSize() {
	for (const auto& row : grid.rows) {
		for (const TableGrid::Cell& cell : row) {
			if (cell.column >= columns.size()) break;
			const double lack = columns[cell.column].minWidth - columns[cell.column].width;
			if (!(lack > 0)) continue;
			Column& last = Spanned(cell.column, cell.columnSpan).back();
			last.width = last.minWidth;
			// Widths of 30 and 100 become 50 and 80 if the first column needs 50. The neighbour
			// may fall below its own minimum, which the loop checks when it reaches a cell there.
			// The last column has no neighbour, so raising it widens the table.
			if (cell.column + 1 < columns.size()) columns[cell.column + 1].width -= lack;
		}
	}
}

// All columns above their minimum shrink at the same rate, pixel by pixel. Full rounds are combined into one step,
// since a page may request a column of a billion pixels. After each step, a column has reached its minimum or less than
// a round remains.
void TableColumns::ShrinkToAvailableWidth() {
	for (std::size_t step = 0; step < columns.size() + 2; ++step) {
		double excess = std::ceil(GetWidthSum() - availableWidth_);
		std::vector<Column*> givers;
		double turns = excess;
		for (Column& column : columns) {
			if (column.width <= column.minWidth) continue;
			givers.push_back(&column);
			turns = std::min(turns, std::ceil(column.width - column.minWidth));
		}
		if (!(excess > 0) || givers.empty()) return;
		budget.Spend(3 * columns.size());
		// An excess of 10 over three columns takes 3 from each, then 1 from the first in another
		// step. The lower bound of 1 is for such a remainder, where a full round is no longer
		// possible.
		turns = std::max(1.0, std::min(turns, std::floor(excess / static_cast<double>(givers.size()))));
		for (Column* column : givers) {
			if (excess > 0) column->width -= turns;
			excess -= turns;
		}
	}
}

void TableColumns::EnforceMaximumSize() {
	const double maxWidth = SpecifiedLength(CssProperty::MaxWidth).value_or(DefaultMaxWidth);
	if (maxWidth >= UnboundedWidth || maxWidth >= GetWidthSum()) return;
	// From here on the earlier widths no longer count, not even specified ones: all columns are
	// measured again and start from the minimum of their content.
	MeasureContent(false);
	for (Column& column : columns) column.width = column.content.min;

	// Decided once, so the rounds cannot alternate between shrinking and growing.
	const bool isTooWide = maxWidth < GetWidthSum();
	for (int round = 0; round < MaxAdjustmentRounds; ++round) {
		const double difference = isTooWide ? GetWidthSum() - maxWidth : maxWidth - GetWidthSum();
		if (difference <= Tolerance) return;
		isTooWide ? ShrinkWidest(difference) : GrowTowardsContent(difference);
	}
}

// Shrinks the widest columns at most to the width of the next widest.
void TableColumns::ShrinkWidest(double excess) {
	const double widest = std::ranges::max(columns, {}, &Column::width).width;
	const auto isWidest = [&](const Column& column) { return column.width >= widest - Tolerance; };
	double second = 0;
	for (const Column& column : columns) {
		if (!isWidest(column)) second = std::max(second, column.width);
	}
	const double wanted = second > 0 ? widest - second : excess / static_cast<double>(columns.size());
	// Widths of 200, 200 and 120 with an excess of 100 become 150, 150 and 120: going down by the
	// full 80 to the next widest would remove too much.
	const double decrease = std::min(wanted, excess / static_cast<double>(std::ranges::count_if(columns, isWidest)));
	for (Column& column : columns) {
		if (isWidest(column)) column.width -= decrease;
	}
}

// Columns narrower than their content grow first, until one of them fits.
void TableColumns::GrowTowardsContent(double room) {
	const auto shortfall = [](const Column& column) { return column.content.max - column.width; };
	const auto open = std::ranges::count_if(columns, [&](const Column& column) { return shortfall(column) > 1; });
	double increment = room / static_cast<double>(open > 0 ? open : std::ssize(columns));
	bool isAnyShort = false;
	for (const Column& column : columns) {
		if (shortfall(column) <= Tolerance) continue;
		isAnyShort = true;
		// With a room of 120, widths of 50 and 100 and contents of 90 and 300, both columns grow
		// by 40, since the first then fits. The next round gives the remaining 40 to the second.
		increment = std::min(increment, shortfall(column));
	}
	for (Column& column : columns) {
		if (!isAnyShort || shortfall(column) > 1) column.width += increment;
	}
}

std::span<TableColumns::Column> TableColumns::Spanned(std::size_t first, std::size_t count) {
	if (first + count > columns.size()) throw InvalidOperationException("A cell spans past the table's last column");
	budget.Spend(count);
	return std::span(columns).subspan(first, count);
}

std::optional<double> TableColumns::SpecifiedLength(CssProperty property) const {
	const CssBox& table = grid.table;
	if (CssLength(table[property]).number() <= 0) return std::nullopt;
	return table.ResolveLength(table[property], table.parentBox()->availableWidth());
}

double TableColumns::SumOfKnown() const {
	double sum = 0;
	for (const Column& column : columns) sum += column.isKnown() ? column.width : 0;
	return sum;
}

// Three columns have four gaps, so a spacing of 2 and borders of 1 add up to 10. With collapsed
// borders, the spacing part is negative.
double TableColumns::SpacingAndBorders() const {
	return grid.spacing.width * static_cast<double>(grid.columnCount + 1) + grid.table.actualBorderWidth(Border::Left) +
		grid.table.actualBorderWidth(Border::Right);
}

} // namespace velmora::Html

#pragma once

#include "velmora/platform/html/layout/IntrinsicWidths.h"
#include "velmora/platform/html/layout/TableGrid.h"

#include <cmath>
#include <limits>

namespace velmora::Html {

// Calculates the column widths of a table, following the automatic table layout of CSS 2.1: first the specified widths,
// then those derived from the content, limited by the cells' minimum widths and the table's size. Throws
// InvalidOperationException when a cell extends beyond the last column.
class TableColumns {
public:
	TableColumns(const TableGrid& grid, WorkBudget& budget);

	// The available width, and the width used including spacing and borders.
	double availableWidth() const { return availableWidth_; }
	double GetWidthSum() const;
	double WidthOf(const TableGrid::Cell& cell) const;

private:
	struct Column {
		double width = std::numeric_limits<double>::quiet_NaN();
		IntrinsicWidths content;
		double minWidth = 0;

		bool isKnown() const { return !std::isnan(width); }
	};

	void TakeSpecifiedWidths();
	void MeasureContent(bool onlyUnknown);
	void FillSpecifiedTable();
	void FitToContent();
	void MeasureMinimums();
	void EnforceMinimumSize();
	void ShrinkToAvailableWidth();
	void EnforceMaximumSize();
	void ShrinkWidest(double excess);
	void GrowTowardsContent(double room);

	std::span<Column> Spanned(std::size_t first, std::size_t count);
	std::optional<double> SpecifiedLength(CssProperty property) const;
	double SumOfKnown() const;
	double SpacingAndBorders() const;

	const TableGrid& grid;
	WorkBudget& budget;
	std::vector<Column> columns;
	const double availableWidth_;
	const double cellSpace;
};

} // namespace velmora::Html

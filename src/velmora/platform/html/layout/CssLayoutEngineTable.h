#pragma once

#include "velmora/platform/html/layout/TableColumns.h"

namespace velmora::Html {

class BoxLayout;

// Table layout: TableGrid determines the rows, TableColumns the column widths, and this class positions the cells.
class CssLayoutEngineTable {
public:
	// Sets the table's size. Failures are reported, and the table keeps the sizes determined so far.
	static void PerformLayout(BoxLayout& pass, CssBox& table);

private:
	CssLayoutEngineTable(BoxLayout& pass, CssBox& table);

	void LayoutCells();
	double AlignTable();
	void PlaceRow(std::size_t row, RPoint start);
	void StretchRow(std::size_t row);
	std::optional<double> FindPageBreak(std::size_t row) const;

	BoxLayout& pass;
	CssBox& table;
	const TableGrid grid;
	const TableColumns columns;
	double maxRight = 0;
	double maxBottom = 0;
};

} // namespace velmora::Html

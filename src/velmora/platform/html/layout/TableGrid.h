#pragma once

#include "velmora/platform/html/boxes/CssBox.h"

namespace velmora::Html {

class WorkBudget;

// The cells of a table, arranged in rows and columns. The first time, placeholders are inserted into the rows below
// cells with a row span.
struct TableGrid {
	// The limits of the HTML standard. Larger spans are reduced to them.
	static constexpr std::size_t MaxColumnSpan = 1000;
	static constexpr std::size_t MaxRowSpan = 65534;

	struct Cell {
		CssBox& box;
		std::size_t column; // the sum of the column spans before it
		std::size_t columnSpan;
		std::size_t rowSpan;
	};

	TableGrid(CssBox& table, WorkBudget& budget);

	CssBox& table;
	// The distance between cells. -1 for collapsed borders, which makes cells overlap.
	const RSize spacing;
	std::vector<std::vector<Cell>> rows; // header, then body, then footer
	std::vector<const CssBox*> columns; // defined by "col" elements; usually empty
	std::size_t columnCount = 0;
};

// The total width of the spacing between cells. The number of columns is estimated from the first rows.
double GetTableSpacing(const CssBox& table);

} // namespace velmora::Html

#pragma once

#include "platform/html/boxes/CssBox.h"

namespace Velmora::Html {

class WorkBudget;

// A table's children, sorted into rows and columns. The first grid of a table also inserts a placeholder into each body
// row into which a cell spans down.
struct TableGrid {
	// The limits of HTML; larger spans are cut to them.
	static constexpr std::size_t MaxColumnSpan = 1000;
	static constexpr std::size_t MaxRowSpan = 65534;

	struct Cell {
		CssBox& box;
		std::size_t column; // the sum of the spans before it
		std::size_t columnSpan;
		std::size_t rowSpan;
	};

	TableGrid(CssBox& table, WorkBudget& budget);

	CssBox& table;
	// Between cells; -1 where borders collapse, so that they overlap.
	const RSize spacing;
	std::vector<std::vector<Cell>> rows; // header, body, footer
	std::vector<const CssBox*> columns; // as "col" elements define them; often none
	std::size_t columnCount = 0;
};

// The width that spacing takes in a table, by an estimate of its columns from its first rows.
double GetTableSpacing(const CssBox& table);

} // namespace Velmora::Html

#pragma once

#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// Shows `count` cells of a list. Existing cells are reused, and surplus ones are hidden. Each newly created cell is
// passed to onMade(cell, index).
template<class Cell, class OnMade>
void FillCells(
	std::vector<Ref<Cell>>& cells, std::size_t count, const TemplateRef& cellTemplate, Object& parent, OnMade onMade) {
	while (cells.size() < count) {
		cells.push_back(cellTemplate.Instantiate(&parent).template Find<Cell>());
		onMade(*cells.back(), static_cast<std::int32_t>(cells.size()) - 1);
	}
	for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->object().SetActive(i < count);
}

// Shows a cell for each record, and passes the record to the cell.
template<class Cell, class Data, class OnMade>
void FillCells(std::vector<Ref<Cell>>& cells, const std::vector<Data>& records, const TemplateRef& cellTemplate,
	Object& parent, OnMade onMade) {
	FillCells(cells, records.size(), cellTemplate, parent, std::move(onMade));
	for (std::size_t i = 0; i < records.size(); ++i) cells[i]->Setup(records[i]);
}

} // namespace critters

#pragma once

#include "engine/scene/Object.h"
#include "engine/scene/TemplateRef.h"

// Shows exactly `count` cells of a list that only ever grows: those made earlier are used again, missing ones are made
// and handed to onMade(cell, position) once, and the surplus is hidden.
template<class Cell, class OnMade>
void FillCells(
	std::vector<Ref<Cell>>& cells, std::size_t count, const TemplateRef& cellTemplate, Object& parent, OnMade onMade) {
	while (cells.size() < count) {
		cells.push_back(cellTemplate.Instantiate(&parent).template Find<Cell>());
		onMade(*cells.back(), static_cast<std::int32_t>(cells.size()) - 1);
	}
	for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->object().SetActive(i < count);
}

// The same, with one record for each cell to show.
template<class Cell, class Data, class OnMade>
void FillCells(std::vector<Ref<Cell>>& cells, const std::vector<Data>& records, const TemplateRef& cellTemplate,
	Object& parent, OnMade onMade) {
	FillCells(cells, records.size(), cellTemplate, parent, std::move(onMade));
	for (std::size_t i = 0; i < records.size(); ++i) cells[i]->Setup(records[i]);
}

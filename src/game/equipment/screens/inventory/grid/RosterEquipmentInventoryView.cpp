/*
 * Finds the first card of a slot type among the grid's active cells and returns it with the
 * clickable of its cell.
 */
#include "game/equipment/screens/inventory/grid/RosterEquipmentInventoryView.h"

#include "game/critters/ICharacterInstance.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/inventory/grid/EquipmentGridView.h"
#include "game/ui/lists/VirtualCellExtensions.h"

#include <algorithm>

namespace critters {

void RosterEquipmentInventoryView::List(Members& m) {
	m("equipmentDetailsTooltip", equipmentDetailsTooltip)("grid", grid);
}

BaseEquipmentInventoryView::RelicAndCard RosterEquipmentInventoryView::GetFirstRelicAndCard(EquipmentType type) const {
	auto cells = grid->virtualGrid->GetActiveCells();
	// The search takes the lowest index first, whatever order the grid gives its active cells in.
	std::ranges::sort(cells, {}, [](const auto& cell) { return cell->index; });
	for (const auto& cell : cells) {
		if (!cell->content()) continue;
		const auto relic = cell->content()->Find<EquipmentCard>()->equipmentInstance();
		if (relic->equipmentType() == type) return {relic, VirtualCellExtensions::AsClickable(*cell)};
	}
	// An item whose cell is not active is not found, and the result is empty.
	return {};
}

} // namespace critters

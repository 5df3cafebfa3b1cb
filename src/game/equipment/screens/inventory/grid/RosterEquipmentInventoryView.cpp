#include "game/equipment/screens/inventory/grid/RosterEquipmentInventoryView.h"

#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/inventory/grid/EquipmentGridView.h"
#include "game/ui/lists/VirtualCellExtensions.h"

namespace critters {

void RosterEquipmentInventoryView::List(Members& m) {
	m("equipmentDetailsTooltip", equipmentDetailsTooltip)("grid", grid);
}

BaseEquipmentInventoryView::RelicAndCard RosterEquipmentInventoryView::GetFirstRelicAndCard() const {
	const auto cells = grid->virtualGrid->GetActiveCells();
	const auto first = std::ranges::min_element(cells, {}, [](const auto& cell) { return cell->index; });
	if (first == cells.end() || !(*first)->content()) return {};
	return {
		(*first)->content()->Find<EquipmentCard>()->equipmentInstance(), VirtualCellExtensions::AsClickable(**first)};
}

} // namespace critters

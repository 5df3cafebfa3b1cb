/*
 * Keeps the selection as a flag in the data of each cell, not on the cards, so it does not depend
 * on which cards are visible. The selected items are collected from these flags on each request.
 */
#include "game/equipment/screens/sell/SellEquipmentGridHandler.h"

#include "game/equipment/screens/cards/EquipmentCard.h"

namespace critters {

std::vector<EquipmentGridHandler::Item> SellEquipmentGridHandler::GetSelectedEquipment() const {
	std::vector<Item> items;
	for (const EquipmentGroup& group : sortedGroups) {
		for (const EquipmentCellData& cell : group.equipment)
			if (cell.checked) items.push_back(cell.item);
	}
	return items;
}

bool SellEquipmentGridHandler::IsEquipmentSelected(const Item& item) const {
	return std::ranges::count(GetSelectedEquipment(), item) > 0;
}

void SellEquipmentGridHandler::OnCardTapped(EquipmentCellData& cell, EquipmentCard& card) {
	// The flag changes before the base handler runs, so that code already sees the new state.
	cell.checked = !cell.checked;
	card.SetChecked(cell.checked);
	card.HideNewBadge();
	EquipmentGridHandler::OnCardTapped(cell, card);
}

void SellEquipmentGridHandler::SetAllChecked(bool checked) {
	for (EquipmentGroup& group : sortedGroups) {
		for (EquipmentCellData& cell : group.equipment) cell.checked = checked;
	}
	// Cards on screen do not follow the flags by themselves.
	RefreshVisibleCells();
}

} // namespace critters

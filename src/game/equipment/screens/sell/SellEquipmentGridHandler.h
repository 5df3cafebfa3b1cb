#pragma once

#include "game/equipment/screens/inventory/grid/EquipmentGridHandler.h"

namespace critters {

// An equipment grid in which taps check or uncheck items. Removing an item from the inventory also unchecks it.
class SellEquipmentGridHandler final : public EquipmentGridHandler {
public:
	using EquipmentGridHandler::EquipmentGridHandler;

	// Both include the items of collapsed groups.
	std::vector<Item> GetSelectedEquipment() const;
	void CheckAllEquipment() { SetAllChecked(true); }
	void DeselectAllEquipment() { SetAllChecked(false); }
	bool IsEquipmentSelected(const Item& item) const;

private:
	void OnCardTapped(EquipmentCellData& cell, EquipmentCard& card) override;
	void SetAllChecked(bool checked);
};

} // namespace critters

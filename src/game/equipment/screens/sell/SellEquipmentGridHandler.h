#pragma once

#include "game/equipment/screens/inventory/grid/EquipmentGridHandler.h"

// The equipment grid in which a tap ticks or unticks an item. An item that leaves the inventory takes its tick along.
class SellEquipmentGridHandler final : public EquipmentGridHandler {
public:
	using EquipmentGridHandler::EquipmentGridHandler;

	// Both include the items of folded groups.
	std::vector<Item> GetSelectedEquipment() const;
	void CheckAllEquipment() { SetAllChecked(true); }
	void DeselectAllEquipment() { SetAllChecked(false); }
	bool IsEquipmentSelected(const Item& item) const;

private:
	void OnCardTapped(EquipmentCellData& cell, EquipmentCard& card) override;
	void SetAllChecked(bool checked);
};

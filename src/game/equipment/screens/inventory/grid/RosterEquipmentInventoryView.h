#pragma once

#include "game/equipment/screens/inventory/BaseEquipmentInventoryView.h"

class EquipmentGridView;

// The inventory of the roster: all stored equipment in one grid, grouped by set.
class RosterEquipmentInventoryView final : public BaseEquipmentInventoryView {
public:
	Ref<EquipmentGridView> grid;

	// The card's cell is what takes the tap.
	RelicAndCard GetFirstRelicAndCard() const override;

	void List(Members& m) override;
};

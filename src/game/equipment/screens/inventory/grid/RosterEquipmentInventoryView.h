#pragma once

#include "game/equipment/screens/inventory/BaseEquipmentInventoryView.h"

namespace critters {

class EquipmentGridView;

// The roster's inventory: one grid with all equipment, grouped by set.
class RosterEquipmentInventoryView final : public BaseEquipmentInventoryView {
public:
	Ref<EquipmentGridView> grid;

	// Returns the cell of the card, since that handles taps.
	RelicAndCard GetFirstRelicAndCard(EquipmentType type) const override;

	void List(Members& m) override;
};

} // namespace critters

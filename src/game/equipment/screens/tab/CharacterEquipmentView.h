#pragma once

#include "game/critters/screens/information/CharacterInfoBaseView.h"
#include "game/critters/screens/stats/BaseStatsView.h"
#include "game/equipment/screens/inventory/BaseEquipmentInventoryView.h"
#include "game/equipment/screens/slots/EquipmentSlotsView.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// The equipment tab of a critter: its slots, its stats and an inventory.
class CharacterEquipmentView final : public CharacterInfoBaseView {
public:
	Ref<EquipmentSlotsView> slotsView;
	Ref<BaseEquipmentInventoryView> inventoryView;
	Ref<BaseStatsView> stats;

	void List(Members& m) override {
		CharacterInfoBaseView::List(m);
		m("slotsView", slotsView)("inventoryView", inventoryView)("stats", stats);
	}
};

} // namespace critters

#pragma once

#include "game/equipment/screens/cards/EquipmentCard.h"

namespace critters {

// Shows the equipped item next to its replacement in the confirmation popup of a swap.
class EquipmentSwapAttachment final : public Component {
public:
	void Setup(EquipmentCard::Handler equipmentHandlerA, EquipmentCard::Handler equipmentHandlerB) {
		cardA->Setup(std::move(equipmentHandlerA));
		cardB->Setup(std::move(equipmentHandlerB));
	}

	void List(Members& m) override { m("cardA", cardA)("cardB", cardB); }

private:
	Ref<EquipmentCard> cardA;
	Ref<EquipmentCard> cardB;
};

} // namespace critters

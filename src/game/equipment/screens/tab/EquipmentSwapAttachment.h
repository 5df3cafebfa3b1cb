#pragma once

#include "game/equipment/screens/cards/EquipmentCard.h"

// For the question before a swap: the item that is worn beside the one that would replace it.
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

#pragma once

#include "game/equipment/screens/cards/EquipmentCard.h"

namespace critters {

// The cell that shows one piece of equipment of the idle rewards.
class AfkEquipmentCell final : public Component {
public:
	void Setup(EquipmentCard::Handler piece) {
		card->Setup(std::move(piece));
		card->HideNewBadge();
	}
	const EquipmentCard::Handler& equipment() const { return card->equipmentHandler(); }
	Vector2 tooltipPosition() const {
		const Vector3 position = card->tooltipPosition->transform().worldPosition();
		return {position.x, position.y};
	}
	IEventBinder<Ref<EquipmentCard>>& onCellPressed() { return card->onClick(); }

	void List(Members& m) override { m("card", card); }

private:
	Ref<EquipmentCard> card;
};

} // namespace critters

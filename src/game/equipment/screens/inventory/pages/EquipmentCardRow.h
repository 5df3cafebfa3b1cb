#pragma once

#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/ui/lists/BaseGridRow.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// A row in the list of a set's equipment. Its cards are pooled.
class EquipmentCardRow final : public BaseGridRow<std::shared_ptr<EquipmentHandler>, EquipmentCard> {
public:
	void SetData(std::span<const std::shared_ptr<EquipmentHandler>> items) override;
	// Null beyond the row's last item.
	Ref<EquipmentCard> GetCard(std::size_t index) const { return index < shown ? cardInstances[index] : nullptr; }

	void RefreshView() override;
	void List(Members& m) override;

private:
	void AddCard();

	Ref<Object> cardsParent;
	TemplateRef cardPrefab;

	std::vector<Ref<EquipmentCard>> cardInstances;
	std::size_t shown = 0;
};

} // namespace critters

/*
 * Shows one row of items on cards that are created on demand and then kept. A row that goes from 5
 * items to 3 hides its last 2 cards and uses them again later.
 */
#include "game/equipment/screens/inventory/pages/EquipmentCardRow.h"

#include "velmora/engine/scene/Object.h"

namespace critters {

void EquipmentCardRow::List(Members& m) {
	BaseGridRow::List(m);
	m("cardsParent", cardsParent)("cardPrefab", cardPrefab);
}

void EquipmentCardRow::SetData(std::span<const std::shared_ptr<EquipmentHandler>> items) {
	shown = items.size();
	while (cardInstances.size() < shown) AddCard();
	for (std::size_t i = 0; i < cardInstances.size(); ++i) {
		if (i < shown) cardInstances[i]->Setup(items[i]);
		cardInstances[i]->SetActive(i < shown);
	}
}

void EquipmentCardRow::AddCard() {
	EquipmentCard& card = *cardPrefab.Instantiate(cardsParent.get()).Find<EquipmentCard>();
	card.DisableIconFade();
	card.onClick().Bind(this, [this](const Ref<EquipmentCard>& tapped) { InvokeOnViewSelected(*tapped); });
	cardInstances.emplace_back(&card);
}

void EquipmentCardRow::RefreshView() {
	// Hidden cards are included: each was set up when it was added, so it has a handler.
	for (const auto& card : cardInstances) card->Setup(card->equipmentHandler());
}

} // namespace critters

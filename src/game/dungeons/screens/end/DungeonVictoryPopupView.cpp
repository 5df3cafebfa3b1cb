#include "game/dungeons/screens/end/DungeonVictoryPopupView.h"

#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/lists/ScrollWatch.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void DungeonVictoryPopupView::List(Members& m) {
	BaseDungeonEndView::List(m);
	m("lootScroll", lootScroll)("lootParent", lootParent)("equipmentDetailsTooltip", equipmentDetailsTooltip);
	m("equipmentCardTemplate", equipmentCardTemplate)("imageCellTemplate", imageCellTemplate);
	m("panel", panel)("continueButton", continueButton)("retryButton", retryButton);
	m("tapToContinueLabel", tapToContinueLabel);
}

void DungeonVictoryPopupView::OnUpdate() {
	if (WatchScroll(*lootScroll)) onScroll.Trigger();
}

void DungeonVictoryPopupView::SetupContinue(std::int64_t retryCost, ItemType retryCostType) {
	ShowButtons(true);
	retryButton->SetTextWithAmount(
		Localizer::Localize("replay_label"), retryCost, ToTextIcon(retryCostType), ToTextColor(retryCostType));
}

void DungeonVictoryPopupView::ShowButtons(bool shown) {
	continueButton->object().parent()->SetActive(shown);
	tapToContinueLabel->SetActive(!shown);
}

void DungeonVictoryPopupView::PresentEquipmentLoot(
	const std::vector<std::shared_ptr<EquipmentHandler>>& equipmentLoot) {
	for (const auto& equipment : equipmentLoot) {
		EquipmentCard& card = *equipmentCardTemplate.Instantiate(lootParent.get()).Find<EquipmentCard>();
		card.Setup(equipment);
		card.HideNewBadge();
		card.onClick().Bind(this, [this](const Ref<EquipmentCard>& tapped) { onEquipmentCardClicked.Trigger(tapped); });
		equipmentCards[equipment.get()] = &card;
	}
}

void DungeonVictoryPopupView::PresentItems(const std::vector<AdvancedImageCellData>& itemLoot) {
	for (const auto& item : itemLoot)
		imageCellTemplate.Instantiate(lootParent.get()).Find<AdvancedImageCell>()->Setup(item);
}

} // namespace critters

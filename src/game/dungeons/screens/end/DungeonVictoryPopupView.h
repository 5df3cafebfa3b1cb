#pragma once

#include "game/dungeons/screens/end/BaseDungeonEndView.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/events/Signal.h"
#include "game/ui/cells/AdvancedImageCellData.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/ItemType.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

// Shows the party's experience and the loot of a run that is won, and buttons to continue or to play it again.
class DungeonVictoryPopupView final : public BaseDungeonEndView {
public:
	Ref<EquipmentDetailsTooltip> equipmentDetailsTooltip;
	// Raised in every frame in which the loot scrolls.
	Signal<> onScroll;
	Signal<Ref<EquipmentCard>> onEquipmentCardClicked;

	IEventBinder<>& onPanelClicked() { return panel->clicked(); }
	IEventBinder<>& onContinueClicked() { return continueButton->clicked(); }
	IEventBinder<>& onRetryClicked() { return retryButton->clicked(); }
	void SetupContinue(std::int64_t retryCost, ItemType retryCostType);
	// Hides the buttons. A tap anywhere then closes the popup.
	void SimpleContinue() { ShowButtons(false); }
	void PresentEquipmentLoot(const std::vector<std::shared_ptr<EquipmentHandler>>& equipmentLoot);
	void PresentItems(const std::vector<AdvancedImageCellData>& itemLoot);
	void RemoveEquipmentCard(const EquipmentHandler& equipment) { equipmentCards.at(&equipment)->SetActive(false); }

	void List(Members& m) override;
	void OnUpdate() override;

private:
	void ShowButtons(bool shown);

	Ref<ScrollView> lootScroll;
	Ref<Object> lootParent;
	TemplateRef equipmentCardTemplate;
	TemplateRef imageCellTemplate;
	Ref<Button> panel;
	Ref<UiButton> continueButton;
	Ref<UiButton> retryButton;
	Ref<Object> tapToContinueLabel;
	std::map<const EquipmentHandler*, Ref<EquipmentCard>> equipmentCards;
};

} // namespace critters

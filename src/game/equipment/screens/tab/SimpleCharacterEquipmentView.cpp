/*
 * Shows a critter's name, power, equipment slots and lock state, and switches between an equipment
 * mode and a battle stats mode. The controller passes in a critter through PresentCharacter and
 * later refreshes the lock and the power separately as they change. The current mode is kept in
 * one flag, which SwitchViewMode changes together with the visible groups.
 */
#include "game/equipment/screens/tab/SimpleCharacterEquipmentView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/stats/BaseStatsView.h"
#include "game/critters/screens/stats/DynamicStatsView.h"
#include "game/equipment/screens/slots/EquipmentSlotsView.h"
#include "game/ui/widgets/UiButton.h"
#include "game/ui/widgets/Visibility.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void SimpleCharacterEquipmentView::List(Members& m) {
	CharacterInfoBaseView::List(m);
	m("title", title)("slotsView", slotsView)("stats", stats)("powerValueLabel", powerValueLabel);
	m("dynamicStatsView", dynamicStatsView)("lockButton", lockButton)("lockedLayout", lockedLayout);
	m("unlockedLayout", unlockedLayout)("switchViewButton", switchViewButton);
	m("equipmentViewModeGroup", equipmentViewModeGroup)("dynamicStatsViewModeGroup", dynamicStatsViewModeGroup);
	m("equipmentModeLayout", equipmentModeLayout)("dynamicStatsModeLayout", dynamicStatsModeLayout);
}

// Applies the equipment mode once, so that the groups agree with the flag's initial value however
// the layout was saved.
void SimpleCharacterEquipmentView::OnCreated() {
	CharacterInfoBaseView::OnCreated();
	SwitchViewMode(true);
}

// Sets both sides on each call instead of toggling them, so repeating a mode does no harm and the
// two groups cannot both stay visible.
void SimpleCharacterEquipmentView::SwitchViewMode(bool isEquipmentView) {
	isEquipmentView_ = isEquipmentView;
	SetVisibility(*equipmentViewModeGroup, isEquipmentView);
	SetVisibility(*dynamicStatsViewModeGroup, !isEquipmentView);
	SwitchMany(equipmentModeLayout, isEquipmentView);
	SwitchMany(dynamicStatsModeLayout, !isEquipmentView);
}

void SimpleCharacterEquipmentView::PresentCharacter(
	const std::shared_ptr<NewCharacterHandler>& critter, const IEquipmentsReader& inventory) {
	title->SetText(critter->name());
	slotsView->SetCharacter(*critter, inventory);
	SetLockState(critter->locked());
	dynamicStatsView->Setup(critter);
}

// Exactly one of the two layouts is active after each call.
void SimpleCharacterEquipmentView::SetLockState(bool isLocked) {
	lockedLayout->SetActive(isLocked);
	unlockedLayout->SetActive(!isLocked);
}

void SimpleCharacterEquipmentView::UpdatePower(std::int32_t powerScore) {
	powerValueLabel->SetText(ToGroupedString(powerScore));
}

} // namespace critters

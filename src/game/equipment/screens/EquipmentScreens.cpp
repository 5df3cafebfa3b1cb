/*
 * Connects the equipment screens to the rest of the game in two ways. It registers their component
 * classes by name, and it defines the PopupFactory methods that open the upgrade and sell popups.
 * Those methods only choose the controller and the presentation and pass their arguments on; the
 * popup's behaviour is in the controller that Push receives as its template argument.
 */
#include "game/equipment/screens/inventory/grid/EquipmentRecyclingGridView.h"
#include "game/equipment/screens/inventory/grid/RosterEquipmentHeaderCellView.h"
#include "game/equipment/screens/inventory/grid/RosterEquipmentInventoryView.h"
#include "game/equipment/screens/inventory/pages/EquipmentCardRow.h"
#include "game/equipment/screens/inventory/pages/EquipmentInventoryView.h"
#include "game/equipment/screens/inventory/pages/SetButton.h"
#include "game/equipment/screens/sell/SellEquipmentPopupViewController.h"
#include "game/equipment/screens/slots/EquipmentSlotView.h"
#include "game/equipment/screens/slots/SetEffectsView.h"
#include "game/equipment/screens/tab/CharacterEquipmentView.h"
#include "game/equipment/screens/tab/EquipmentSwapAttachment.h"
#include "game/equipment/screens/tab/SimpleCharacterEquipmentView.h"
#include "game/equipment/screens/upgrade/EquipmentUpgradePopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// The screens that equip, upgrade and sell equipment. The equipment card is registered with the critters' cards.
void RegisterEquipmentScreens() {
	// The text is the name under which the class is registered, and here it equals the class name.
	// It is a plain string, so renaming a class does not rename its entry, and the compiler does
	// not notice when the two differ.
	ComponentTypes::Add<EquipmentDetailsTooltip>("EquipmentDetailsTooltip");
	ComponentTypes::Add<EquipmentSlotView>("EquipmentSlotView");
	ComponentTypes::Add<EquipmentSlotsView>("EquipmentSlotsView");
	ComponentTypes::Add<SetEffectsView>("SetEffectsView");

	ComponentTypes::Add<EquipmentInventoryView>("EquipmentInventoryView");
	ComponentTypes::Add<SetButton>("SetButton");
	ComponentTypes::Add<EquipmentCardRow>("EquipmentCardRow");
	ComponentTypes::Add<RosterEquipmentInventoryView>("RosterEquipmentInventoryView");
	ComponentTypes::Add<EquipmentGridView>("EquipmentGridView");
	ComponentTypes::Add<RosterEquipmentHeaderCellView>("RosterEquipmentHeaderCellView");
	ComponentTypes::Add<EquipmentRecyclingGridView>("EquipmentRecyclingGridView");

	ComponentTypes::Add<CharacterEquipmentView>("CharacterEquipmentView");
	ComponentTypes::Add<SimpleCharacterEquipmentView>("SimpleCharacterEquipmentView");
	ComponentTypes::Add<EquipmentSwapAttachment>("EquipmentSwapAttachment");
	ComponentTypes::Add<EquipmentUpgradePopupView>("EquipmentUpgradePopupView");
	ComponentTypes::Add<SellEquipmentPopupView>("SellEquipmentPopupView");
}

PopupFactory::Popup PopupFactory::CreateEquipmentUpgrade(
	Equipment equipment, Critter equippedOn, bool smartPurchaseMode) {
	// The item and the critter arrive by value and are moved on, so they must not be used here
	// after this call.
	return Push<EquipmentUpgradePopupViewController>(
		DetailPresentation, std::move(equipment), std::move(equippedOn), smartPurchaseMode);
}

PopupFactory::Popup PopupFactory::CreateEquipmentSell() {
	// No item is passed, unlike for the upgrade popup: the controller gets only the factory's
	// rewarder.
	return Push<SellEquipmentPopupViewController>(DetailPresentation, rewarder());
}

} // namespace critters

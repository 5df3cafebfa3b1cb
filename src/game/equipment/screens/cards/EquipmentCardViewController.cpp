/*
 * Gives an equipment card a handler made from a plain item, and a tap that opens the details
 * popup.
 */
#include "game/equipment/screens/cards/EquipmentCardViewController.h"

#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

void EquipmentCardViewController::Setup(EquipmentCard::Instance equipmentInstance) {
	const auto& equipmentInfoManager = resolver.Reference<EquipmentInfoManager>();
	Setup(Own(MakeEquipmentHandler(std::move(equipmentInstance), equipmentInfoManager, iconCacheProvider())));
}

void EquipmentCardViewController::PresentDetailsOnPress() {
	disposables.Add(view->onClick().Bind(this, [this](const Ref<EquipmentCard>& card) {
		// The handler is read at the time of the tap, so the popup follows the latest Setup. A
		// preview has none and ignores the tap.
		if (card->equipmentHandler()) popupFactory.CreateEquipmentDetails(card->equipmentHandler());
	}));
}

} // namespace critters

#include "game/equipment/screens/cards/EquipmentCardViewController.h"

#include "game/critters/ICharacterInstance.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"

void EquipmentCardViewController::Setup(EquipmentCard::Instance equipmentInstance) {
	const auto& equipmentInfoManager = resolver.Reference<EquipmentInfoManager>();
	Setup(Own(MakeEquipmentHandler(std::move(equipmentInstance), iconCacheProvider(), equipmentInfoManager)));
}

void EquipmentCardViewController::PresentDetailsOnPress() {
	disposables.Add(view->onClick().Bind(this, [this](const Ref<EquipmentCard>& card) {
		if (card->equipmentHandler()) popupFactory.CreateEquipmentDetails(card->equipmentHandler());
	}));
}

EquipmentCard::Handler MakeEquipmentHandler(
	EquipmentCard::Instance item, IconCacheProvider& icons, const EquipmentInfoManager& equipmentInfoManager) {
	return Make<EquipmentHandler>(
		item, icons.GetEquipmentIcon(*item), icons.GetSetIcon(*item), equipmentInfoManager.GetSetByEffect(item->set()));
}

/*
 * Opens the item popup for a reward and fills its view once loading is done. ForReward builds the
 * handler itself, while OnLoadComplete works the same for a handler passed to the constructor.
 */
#include "game/equipment/screens/cards/EquipmentDetailsPopupViewController.h"

#include "game/critters/CharacterInstance.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/rewards/Reward.h"
#include "game/ui/controllers/ViewControllerFactory.h"

namespace critters {

std::shared_ptr<EquipmentDetailsPopupViewController> EquipmentDetailsPopupViewController::ForReward(
	ViewControllerFactory& factory, const Reward& reward, RewardSource source) {
	const auto item = reward.ToEquipmentInstance(source);
	// Created with a null handler, because building the real one takes the popup's own resolver
	// and icon cache. It must be set before OnLoadComplete hands it to the view.
	const auto popup = factory.Create<EquipmentDetailsPopupViewController>(std::shared_ptr<EquipmentHandler>());
	const auto& equipmentInfoManager = popup->resolver.Reference<EquipmentInfoManager>();
	// Own passes the duty to dispose the new handler to the popup.
	popup->equipment = popup->Own(MakeEquipmentHandler(item, equipmentInfoManager, popup->iconCacheProvider()));
	return popup;
}

Task<> EquipmentDetailsPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onClose().Bind(this, &EquipmentDetailsPopupViewController::Close));
	view->Setup(equipment, resolver.Reference<EquipmentBalanceManager>());
	co_return;
}

} // namespace critters

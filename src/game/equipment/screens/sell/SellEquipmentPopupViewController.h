/*
 * Declares the popup's controller, which raises onEquipmentSell so that others can react while the
 * items are still in the inventory. The services are injected as members, while the rewarder comes
 * in through the constructor.
 */
#pragma once

#include "game/equipment/screens/sell/SellEquipmentPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class Economy;
class EquipmentBalanceManager;
class EquipmentService;
class IRewarder;
class SellEquipmentGridHandler;

// Sells several pieces of equipment at once. Closing the popup sells nothing.
class SellEquipmentPopupViewController final : public AnimatedPopupViewController<SellEquipmentPopupView> {
public:
	NAMED(SellEquipmentPopupViewController);
	// Raised just before the sale.
	BindableEvent<> onEquipmentSell;

	SellEquipmentPopupViewController(std::shared_ptr<IRewarder> rewarder, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnEquipmentTicked(const Ref<EquipmentCard>& card);
	void SelectAll();
	void UpdateTotals();
	void Sell();

	const EquipmentBalanceManager& equipmentBalanceManager = Inject();
	const Economy& economy = Inject();
	// Must stay above gridHandler: members are initialised in the order of declaration, and the
	// grid handler is constructed with this service.
	EquipmentService& equipmentService = Inject();
	const std::shared_ptr<IRewarder> rewarder;
	const std::shared_ptr<SellEquipmentGridHandler> gridHandler;
};

} // namespace critters

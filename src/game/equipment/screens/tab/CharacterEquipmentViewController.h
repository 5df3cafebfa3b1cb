#pragma once

#include "game/critters/StatsAggregator.h"
#include "game/critters/screens/information/CharacterInfoBaseViewController.h"
#include "game/equipment/EquipmentSet.h"
#include "game/equipment/screens/tab/CharacterEquipmentView.h"

namespace critters {

class CharacterService;
class Economy;
class EquipmentBalanceManager;
class EquipmentHandler;
class EquipmentService;
class IEquipmentInventoryViewController;
class IRewarder;
class NewStatsHelper;

// Runs a critter's equipment tab. The player selects an equipped item, one from the inventory, or one of each. The
// stats preview the effect of removing, equipping or swapping them, and the two tooltips offer these actions. The
// roster and the information panel both use this tab, with different inventories.
class CharacterEquipmentViewController final : public CharacterInfoBaseViewController<CharacterEquipmentView> {
public:
	// Raised when a slot is tapped, whether it is empty or not.
	BindableEvent<EquipmentType> onSlotSelected{true};

	CharacterEquipmentViewController(std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler,
		std::shared_ptr<IRewarder> rewarder, ViewControllerContext& context);

	void Enable() override;
	void Disable() override;
	void PresentInventory();
	void DeselectAll();
	void ResetView();
	void ResetSetsScrollPosition();

	// The elements that tutorials highlight.
	Ref<IClickable> GetUpgradeButton() const;
	Ref<EquipmentCard> GetFirstNotNullSlotCard() const { return view->slotsView->GetFirstNotNullSlotCard(); }
	Ref<IClickable> GetSetButton(EquipmentSet::SetEffect setEffect) const;
	Ref<IClickable> GetInventoryCard(int index) const;
	Ref<IClickable> GetInventoryTooltipEquipButton() const;
	void ShowFirstInInventory(EquipmentType type);

private:
	using Equipment = std::shared_ptr<EquipmentHandler>;

	void SetupView() override;
	void OnCharacterSelected(const Critter& critter) override;
	std::shared_ptr<IEquipmentInventoryViewController> CreateInventory();
	void BindSlots();
	void BindInventory();
	EquipmentDetailsTooltip& equippedTooltip() const { return *view->slotsView->tooltip; }
	EquipmentDetailsTooltip& inventoryTooltip() const { return *view->inventoryView->equipmentDetailsTooltip; }

	void PresentSlot(EquipmentType type);
	void SelectEquippedCard(const Ref<EquipmentCard>& card);
	void SelectInventoryEquipment(const Ref<EquipmentCard>& card);
	void DeselectEquippedCard();
	void DeselectInventoryEquipment();
	void PresentTooltip(EquipmentDetailsTooltip& tooltip, const EquipmentCard& card);
	void ShowSelection();
	void PresentStats();

	void EquipEquipment(const Equipment& item);
	void UnEquipEquipment(const Equipment& item);
	void SellEquipment(const Equipment& item);
	void Upgrade(EquipmentDetailsTooltip& tooltip, Critter wearer);
	bool Equip(const NewCharacterHandler& critter, const EquipmentHandler& item);
	bool TakeOff(const NewCharacterHandler& critter, const EquipmentHandler& item);
	void Destroy(const NewCharacterHandler& critter, const EquipmentHandler& item);
	void Sell(const EquipmentHandler& item);
	bool IsStored(const EquipmentHandler& item) const;

	const Economy& economy = Inject();
	IEquipmentsReader& equipmentsReader = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	const EquipmentBalanceManager& equipmentBalanceManager = Inject();
	CharacterService& characterService = Inject();
	EquipmentService& equipmentService = Inject();
	const NewStatsHelper& statsHelper = Inject();
	const std::shared_ptr<IRewarder> rewarder;

	std::shared_ptr<IEquipmentInventoryViewController> inventoryViewController;
	Disposables characterBindings;
	CharacterStats deltaStats;
	Equipment selectedEquipped;
	Equipment selectedInventoryEquipment;
	Vector3 inventorySellPosition;
};

} // namespace critters

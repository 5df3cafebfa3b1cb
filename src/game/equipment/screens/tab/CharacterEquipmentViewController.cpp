/*
 * Keeps two selections, an equipped item and an inventory item, and updates them on taps, tooltip
 * buttons, critter changes and removed items. Changes to a selection end in ShowSelection, which
 * brings tooltips, slot marks and stats in line with it. SetupView has to run before the tab is
 * used, because it creates the inventory controller that most methods call. Equipping, removing,
 * selling and upgrading first check where the item is and then go through a service or a popup.
 * The views learn about the outcome from the bindings to the critter and the inventory, not from
 * the service calls.
 */
#include "game/equipment/screens/tab/CharacterEquipmentViewController.h"

#include "game/analytics/Analytics.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/NewStatsHelper.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/inventory/grid/EquipmentGridHandler.h"
#include "game/equipment/screens/inventory/grid/RosterEquipmentInventoryView.h"
#include "game/equipment/screens/inventory/grid/RosterEquipmentViewController.h"
#include "game/equipment/screens/inventory/pages/DefaultEquipmentInventoryViewController.h"
#include "game/equipment/screens/inventory/pages/EquipmentInventoryView.h"
#include "game/equipment/screens/slots/EquipmentSlotView.h"
#include "game/equipment/screens/tab/EquipmentDialogs.h"
#include "game/events/PopupEvents.h"
#include "game/roster/CharacterService.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/RewardFlights.h"

namespace critters {

namespace {

using Self = CharacterEquipmentViewController;

EquipmentType SlotOf(const EquipmentHandler& item) { return item.equipmentInstance()->equipmentType(); }

// Compares ids rather than pointers, so another handler object for the same item also matches. An
// empty slot counts as not worn.
bool Wears(const NewCharacterHandler& critter, const EquipmentHandler& item) {
	const auto worn = critter.equipment().ValueOr(SlotOf(item), nullptr);
	return worn && worn->uniqueId() == item.uniqueId();
}

} // namespace

CharacterEquipmentViewController::CharacterEquipmentViewController(
	std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler, std::shared_ptr<IRewarder> rewarder,
	ViewControllerContext& context)
	: CharacterInfoBaseViewController(std::move(characterSelectionHandler), context), rewarder(std::move(rewarder)) {
	// Lets the bindings to the critter end with the controller's other bindings, while
	// OnCharacterSelected can still dispose of them alone.
	disposables.AddPart(characterBindings);
}

void CharacterEquipmentViewController::SetupView() {
	// Has to come before BindInventory, which binds to its events. Enable and Disable also take
	// this pointer as the sign that the setup is done.
	inventoryViewController = Own(CreateInventory());
	view->slotsView->SetIcons(equipmentInfoManager, iconCacheProvider());
	BindSlots();
	BindInventory();
	disposables.Add(AllPopupsClosedEvent::Bind(this, &Self::DeselectAll));
}

std::shared_ptr<IEquipmentInventoryViewController> CharacterEquipmentViewController::CreateInventory() {
	const auto icons = SharedFrom(&iconCacheProvider());
	// The type of the inventory view in the scene decides which controller is used. Any view that
	// is neither of the two known types makes the reference cast below throw std::bad_cast.
	if (auto* pages = dynamic_cast<EquipmentInventoryView*>(view->inventoryView.get())) {
		const auto inventory = Make<DefaultEquipmentInventoryViewController>(equipmentsReader, equipmentInfoManager);
		inventory->Setup(*pages, icons);
		return inventory;
	}
	const auto inventory = Make<RosterEquipmentViewController>(
		Make<EquipmentGridHandler>(equipmentsReader, equipmentInfoManager, equipmentService));
	inventory->Setup(dynamic_cast<RosterEquipmentInventoryView&>(*view->inventoryView), icons);
	return inventory;
}

void CharacterEquipmentViewController::BindSlots() {
	EquipmentDetailsTooltip& tooltip = equippedTooltip();
	tooltip.WithOptions(EquipmentTooltipOptions::Upgrade | EquipmentTooltipOptions::Remove);
	disposables.Add({
		view->slotsView->onEquipmentSelected.Bind(this, &Self::SelectEquippedCard),
		view->slotsView->onSlotSelected.Bind(
			this, [this](const Ref<EquipmentSlotView>& slot) { PresentSlot(slot->equipmentType); }),
		tooltip.onClose().Bind(this, &Self::DeselectEquippedCard),
		tooltip.onRemovePressed.Bind(this, &Self::UnEquipEquipment),
		tooltip.onUpgradePressed.Bind(this, [this] { Upgrade(equippedTooltip(), selectedCharacter()); }),
	});
}

void CharacterEquipmentViewController::BindInventory() {
	EquipmentDetailsTooltip& tooltip = inventoryTooltip();
	// The removal events may concern other items, so the selection is cleared only if its own item
	// has left the inventory. This also covers the item that was just sold or equipped, without a
	// call from those methods.
	const auto deselectIfGone = [this] {
		if (selectedInventoryEquipment && !IsStored(*selectedInventoryEquipment)) DeselectInventoryEquipment();
	};
	disposables.Add({
		inventoryViewController->onSelectEquipment.Bind(this, &Self::SelectInventoryEquipment),
		inventoryViewController->forceDeSelect.Bind(this, &Self::DeselectInventoryEquipment),
		tooltip.onClose().Bind(this, &Self::DeselectInventoryEquipment),
		tooltip.onEquipPressed.Bind(this, &Self::EquipEquipment),
		tooltip.onSellPressed.Bind(this, &Self::SellEquipment),
		tooltip.onUpgradePressed.Bind(this, [this] { Upgrade(inventoryTooltip(), nullptr); }),
		equipmentsReader.equipmentsRemovedBinder().Bind(this, deselectIfGone),
		equipmentsReader.manyEquipmentsRemovedBinder().Bind(this, deselectIfGone),
	});
}

void CharacterEquipmentViewController::OnCharacterSelected(const Critter& critter) {
	// Without this, the previous critter would go on updating the stats, and repeated calls would
	// bind the same critter several times.
	characterBindings.Dispose();
	characterBindings.Add({
		critter->onEquipmentChanged().Bind(this,
			[this](const std::shared_ptr<ICharacterEquipmentInstance>& item) {
				OnCharacterSelected(selectedCharacter());
				// Has to follow the refresh: SetCharacter finds the newly filled row that this
				// call animates, and it would also stop an animation that was already running.
				view->slotsView->AnimateSetEffectButton(item.get());
			}),
		critter->onStatsChanged().Bind(this, &Self::PresentStats),
		// The power score is updated shortly after the stats.
		critter->powerScore().Bind(this, &Self::PresentStats),
	});
	view->slotsView->HideSetEffects();
	view->slotsView->SetCharacter(*critter, equipmentsReader);
	// Also refreshes the stats for the new critter, through ShowSelection.
	DeselectAll();
}

void CharacterEquipmentViewController::Enable() {
	CharacterInfoBaseViewController::Enable();
	// Nothing is bound or filled before SetupView.
	if (!inventoryViewController) return;
	PresentStats();
	view->slotsView->ResetSlotsTransforms();
}

void CharacterEquipmentViewController::Disable() {
	CharacterInfoBaseViewController::Disable();
	if (!inventoryViewController) return;
	// Closes both tooltips through ShowSelection, so no selection is left when the tab is enabled
	// again.
	DeselectAll();
	ResetView();
	view->slotsView->Disable();
}

void CharacterEquipmentViewController::PresentInventory() {
	inventoryViewController->Present(EquipmentType::Undefined);
}

void CharacterEquipmentViewController::ResetView() { inventoryViewController->ResetView(); }

void CharacterEquipmentViewController::ResetSetsScrollPosition() { inventoryViewController->ResetScrollPosition(); }

Ref<IClickable> CharacterEquipmentViewController::GetUpgradeButton() const {
	return equippedTooltip().GetUpgradeButton();
}

Ref<IClickable> CharacterEquipmentViewController::GetSetButton(EquipmentSet::SetEffect setEffect) const {
	return inventoryViewController->GetSetButton(setEffect);
}

Ref<IClickable> CharacterEquipmentViewController::GetInventoryCard(int index) const {
	return inventoryViewController->GetEquipmentCard(index);
}

Ref<IClickable> CharacterEquipmentViewController::GetInventoryTooltipEquipButton() const {
	return inventoryTooltip().GetEquipButton();
}

void CharacterEquipmentViewController::ShowFirstInInventory(EquipmentType type) {
	inventoryViewController->ShowFirst(type);
}

void CharacterEquipmentViewController::PresentSlot(EquipmentType type) {
	// Shows the items that fit before listeners hear of the slot, so they find the inventory
	// already switched to that type.
	inventoryViewController->Present(type);
	onSlotSelected.Set(type);
}

void CharacterEquipmentViewController::SelectEquippedCard(const Ref<EquipmentCard>& card) {
	// A second tap on the same card closes its tooltip. The inventory then keeps showing the type
	// of that slot.
	if (card->equipmentHandler() == selectedEquipped) return DeselectEquippedCard();
	selectedEquipped = card->equipmentHandler();
	PresentTooltip(equippedTooltip(), *card);
	PresentSlot(SlotOf(*selectedEquipped));
}

void CharacterEquipmentViewController::SelectInventoryEquipment(const Ref<EquipmentCard>& card) {
	// A copy of the pointer, which stays valid whatever happens to the card during the calls
	// below.
	const Equipment item = card->equipmentHandler();
	if (item == selectedInventoryEquipment) return DeselectInventoryEquipment();
	selectedInventoryEquipment = item;
	// Saved now because the sale happens after a dialog, when Sell has the item but no longer its
	// card. The rewards then fly from this position.
	inventorySellPosition = card->tooltipPosition->transform().worldPosition();
	if (item->equipmentInstance()->isNew()) equipmentService.Inspect(item->uniqueId());
	// ShowSelection removes the inventory's highlight but does not set one, so the card has to be
	// selected here.
	inventoryViewController->Select(*card);
	inventoryViewController->StopScrolling();
	PresentTooltip(inventoryTooltip(), *card);
}

// The caller must store the selection first. Otherwise ShowSelection would find none for this
// tooltip and hide it again at once.
void CharacterEquipmentViewController::PresentTooltip(EquipmentDetailsTooltip& tooltip, const EquipmentCard& card) {
	view->slotsView->HideSetEffects();
	tooltip.PresentFor(card, equipmentBalanceManager, economy.EquipmentSellPrice(card.equipmentInstance()->rank()));
	ShowSelection();
}

void CharacterEquipmentViewController::DeselectEquippedCard() {
	selectedEquipped = nullptr;
	ShowSelection();
}

void CharacterEquipmentViewController::DeselectInventoryEquipment() {
	selectedInventoryEquipment = nullptr;
	ShowSelection();
}

void CharacterEquipmentViewController::DeselectAll() {
	selectedEquipped = selectedInventoryEquipment = nullptr;
	ShowSelection();
}

// Derives all highlights and the preview from the two selections, so that they are correct after any sequence of taps.
void CharacterEquipmentViewController::ShowSelection() {
	// The view may already be gone when a late event or a dialog's answer clears a selection.
	if (!view) return;
	if (!selectedEquipped && equippedTooltip().IsVisible()) equippedTooltip().Hide();
	if (!selectedInventoryEquipment) {
		if (inventoryTooltip().IsVisible()) inventoryTooltip().Hide();
		inventoryViewController->Deselect();
	}
	// The two selections are independent, so two slots can be marked at once: that of the equipped
	// item, and the one that the inventory item would go into.
	view->slotsView->MarkSlots([this](EquipmentType type) {
		const auto fits = [type](const Equipment& item) { return item && SlotOf(*item) == type; };
		return fits(selectedEquipped) || fits(selectedInventoryEquipment);
	});
	PresentStats();
}

void CharacterEquipmentViewController::PresentStats() {
	const Critter critter = selectedCharacter();
	if (!critter || !view) return;
	// Stays the critter's current value in a preview too; only the stats are computed for the
	// changed equipment.
	const auto power = static_cast<std::int32_t>(critter->powerScore().value());
	const CharacterStats& stats = critter->stats();
	if (!selectedInventoryEquipment && !selectedEquipped) return view->stats->UpdateStats(power, stats, stats, false);

	// An inventory selection takes precedence over an equipped one. The return above ensures that
	// at least one exists, so when this is true, there is an equipped item.
	const bool removing = !selectedInventoryEquipment;
	NewStatsHelper::Equipment deltaEquipment = critter->equipment();
	// When removing, the assigned pointer is null, which empties the slot. If a stat is 100 now
	// and 80 without the item, the view gets 80 and then 100. For an inventory item that raises it
	// to 120, it gets 100 and then 120.
	deltaEquipment[SlotOf(removing ? *selectedEquipped : *selectedInventoryEquipment)] = selectedInventoryEquipment;
	statsHelper.GenerateStats(
		critter->information(), critter->rank(), critter->level(), critter->skills(), deltaEquipment, deltaStats);
	// For an equipped item, the preview shows what the critter would lose without it.
	view->stats->UpdateStats(power, removing ? deltaStats : stats, removing ? stats : deltaStats, removing);
}

// Each change checks again whether the item is still there, since the player may take a while to confirm.

void CharacterEquipmentViewController::EquipEquipment(const Equipment& item) {
	const Critter critter = selectedCharacter();
	if (!critter || !IsStored(*item)) return;
	// Holds the controller, the critter and the item, since the dialog may answer long after this
	// method has returned. It also keeps the item alive when Equip clears the selection.
	const auto equip = [self = SharedFrom(this), critter, item] { return self->Equip(*critter, *item); };
	if (const Equipment worn = critter->equipment().ValueOr(SlotOf(*item), nullptr))
		EquipmentDialogs(popupFactory, economy).AskToSwap(worn, item, equip);
	else
		equip();
}

bool CharacterEquipmentViewController::Equip(const NewCharacterHandler& critter, const EquipmentHandler& item) {
	DeselectInventoryEquipment();
	// An item that has left the inventory in the meantime counts as done and gives true. False
	// comes only from the service.
	return !IsStored(item) || characterService.EquipCharacterEquipment(*critter.instance(), *item.equipmentInstance());
}

void CharacterEquipmentViewController::UnEquipEquipment(const Equipment& item) {
	const Critter critter = selectedCharacter();
	// Ignores a press for an item that the selected critter no longer wears, before any dialog
	// opens.
	if (!Wears(*critter, *item)) return;
	EquipmentDialogs(popupFactory, economy)
		.AskToRemove(
			item, [self = SharedFrom(this), critter, item] { return self->TakeOff(*critter, *item); },
			[self = SharedFrom(this), critter, item] { self->Destroy(*critter, *item); });
}

bool CharacterEquipmentViewController::TakeOff(const NewCharacterHandler& critter, const EquipmentHandler& item) {
	DeselectAll();
	std::int64_t cost = 0;
	// As in Equip, true also means that there was nothing left to do.
	return !Wears(critter, item) ||
		characterService.UnEquipCharacterEquipment(critter.uniqueId(), *item.equipmentInstance(), true, cost);
}

void CharacterEquipmentViewController::Destroy(const NewCharacterHandler& critter, const EquipmentHandler& item) {
	DeselectAll();
	// Nothing is reported if the critter no longer wears the item; the selection is cleared in
	// both cases.
	if (Wears(critter, item)) characterService.DestroyCharacterEquipment(critter.uniqueId(), *item.equipmentInstance());
}

void CharacterEquipmentViewController::SellEquipment(const Equipment& item) {
	EquipmentDialogs(popupFactory, economy).AskToSell(item, [self = SharedFrom(this), item] { self->Sell(*item); });
}

void CharacterEquipmentViewController::Sell(const EquipmentHandler& item) {
	// Prevents a second sale if the item was sold or equipped while the dialog was open.
	if (!IsStored(item)) return;
	// Built completely before the sale, so the analytics details are read while the item is still
	// in the inventory.
	RewardPresentation presentation = RewardFlights::Scattered(inventorySellPosition, /*forceShowWallet*/ false);
	presentation.analyticsParams.emplace()["relicDetail"] = analytics.GetEquipmentAnalyticsDetails(
		*item.equipmentInstance());
	rewarder->PresentAndApply(equipmentService.Sell(item.uniqueId()), RewardSource::EquipmentSell, presentation);
}

void CharacterEquipmentViewController::Upgrade(EquipmentDetailsTooltip& tooltip, Critter wearer) {
	const Equipment item = tooltip.equipment();
	// The wearer tells where the item must be: on that critter for the equipped tooltip, or in the
	// inventory when it is null. The check has to precede the call below, which moves the pointer
	// away.
	if (wearer ? !Wears(*wearer, *item) : !IsStored(*item)) return;
	const auto popup = popupFactory.CreateEquipmentUpgrade(item, std::move(wearer), false);
	popup->onCloseTriggered().Bind(this, [this, shown = Ref<EquipmentDetailsTooltip>(&tooltip), item] {
		// By the time the popup closes, the tooltip may be gone or the selection may have moved on
		// to another item. Its contents are then left alone.
		if (!shown || (item != selectedEquipped && item != selectedInventoryEquipment)) return;
		// Reads the rank again, so that the sell price matches the item after the upgrade.
		shown->SyncEquipment(equipmentBalanceManager, economy.EquipmentSellPrice(item->equipmentInstance()->rank()));
		PresentStats();
	});
}

// Asks the reader anew on each call instead of remembering a result, which is what makes the
// checks after a dialog meaningful. Looking through the items of one type is enough, because the
// type comes from the item itself.
bool CharacterEquipmentViewController::IsStored(const EquipmentHandler& item) const {
	IEquipmentsReader::Equipments stored;
	equipmentsReader.AggregateEquipmentsOfType(SlotOf(item), stored);
	return std::ranges::any_of(stored, [&](const auto& each) { return each->uniqueId() == item.uniqueId(); });
}

} // namespace critters

/*
 * Connects the selected critter to the compact equipment view and keeps the two in step. Selecting
 * a critter replaces the event bindings of the previous one, then fills the view, and later events
 * refresh the parts they affect. At most one slot is selected at a time, and the tooltip follows
 * that selection. From the tooltip the player can go on to the roster, provided that its tab is
 * available.
 */
#include "game/equipment/screens/tab/SimpleCharacterEquipmentViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/stats/BaseStatsView.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/slots/EquipmentSlotView.h"
#include "game/equipment/screens/slots/EquipmentSlotsView.h"
#include "game/events/PopupEvents.h"
#include "game/features/IUIStateReader.h"
#include "game/roster/CharacterService.h"
#include "game/roster/screens/SwitchCharacterLock.h"
#include "game/shell/menu/MenuPopups.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

using Self = SimpleCharacterEquipmentViewController;

// The menu bar is held weakly, so this tab does not keep it alive. The critter's bindings are
// attached to the controller's own disposables and end with them.
SimpleCharacterEquipmentViewController::SimpleCharacterEquipmentViewController(
	std::shared_ptr<MenuTabViewController> menuBar,
	std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler, ViewControllerContext& context)
	: CharacterInfoBaseViewController(std::move(characterSelectionHandler), context), menuTabViewController(menuBar) {
	disposables.AddPart(characterBindings);
}

void SimpleCharacterEquipmentViewController::SetupView() {
	EquipmentSlotsView& slots = *view->slotsView;
	slots.SetIcons(equipmentInfoManager, iconCacheProvider());
	slots.tooltip->WithOptions(EquipmentTooltipOptions::Manage);
	// A tap can arrive from the slot or from the card inside it. The card's handler looks up the
	// parent slot, so both end in SelectSlot.
	disposables.Add({
		slots.onSlotSelected.Bind(this, &Self::SelectSlot),
		slots.onEquipmentSelected.Bind(this,
			[this](const Ref<EquipmentCard>& card) { SelectSlot(card->object().FindInParents<EquipmentSlotView>()); }),
		slots.tooltip->onManagePressed.Bind(this, &Self::OpenRoster),
		slots.tooltip->onClose().Bind(this, &Self::DeselectSlot),
		view->lockButton->clicked().Bind(this,
			[this] {
				if (const Critter critter = selectedCharacter())
					SwitchCharacterLock(*critter, characterService, toastFactory);
			}),
		view->switchViewButton->clicked().Bind(this, &Self::SwitchViewMode),
		PopupOpenedEvent::Bind(this, &Self::DeselectSlot),
		AllPopupsClosedEvent::Bind(this, &Self::DeselectSlot),
		uiStateCache.GetAvailabilityBinder(MenuTabType::Roster).BindAndInvoke(this, &Self::SwitchManageState),
	});
}

// Also serves as the full refresh after an equipment change, so it must work when the same critter
// is passed again.
void SimpleCharacterEquipmentViewController::OnCharacterSelected(const Critter& critter) {
	DeselectSlot();
	// Without this, the previous critter would go on updating the view, and each refresh would add
	// a second set of bindings.
	characterBindings.Dispose();
	characterBindings.Add({
		critter->onEquipmentChanged().Bind(this,
			[this](const std::shared_ptr<ICharacterEquipmentInstance>& item) {
				OnCharacterSelected(selectedCharacter());
				// While the roster covers this tab, only the animation's sound would be noticed.
				if (enabled() && !rosterPopup()) view->slotsView->AnimateSetEffectButton(item.get());
			}),
		critter->onStatsChanged().Bind(this, &Self::PresentStats),
		critter->powerScore().Bind(this, &Self::PresentStats),
		critter->lockedState().Bind(view.get(), &SimpleCharacterEquipmentView::SetLockState),
	});
	view->slotsView->HideSetEffects();
	view->PresentCharacter(critter, equipmentsReader);
	PresentStats();
}

// Enabling can come before the view exists, hence the check. The stats are presented again when
// the tab returns.
void SimpleCharacterEquipmentViewController::Enable() {
	CharacterInfoBaseViewController::Enable();
	if (!view) return;
	PresentStats();
	view->slotsView->ResetSlotsTransforms();
}

void SimpleCharacterEquipmentViewController::Disable() {
	CharacterInfoBaseViewController::Disable();
	if (!view) return;
	DeselectSlot();
	view->slotsView->Disable();
	// The tab opens with the equipment next time, whichever mode the player left it in.
	view->SwitchViewMode(true);
}

void SimpleCharacterEquipmentViewController::PresentStats() {
	const Critter critter = selectedCharacter();
	if (!critter || !view) return;
	const auto power = static_cast<std::int32_t>(critter->powerScore().value());
	view->UpdatePower(power);
	// The current stats fill both stat arguments, as this tab previews no change of equipment.
	view->stats->UpdateStats(power, critter->stats(), critter->stats(), false);
}

void SimpleCharacterEquipmentViewController::SelectSlot(const Ref<EquipmentSlotView>& slot) {
	// Must be read before DeselectSlot clears the field. With slot A selected, tapping A closes
	// its tooltip and stops here, while tapping B closes A's tooltip and goes on to open B's.
	const bool wasSelected = slot == selectedSlotView;
	DeselectSlot();
	if (wasSelected) return;
	selectedSlotView = slot;
	slot->SetSelectionState(true);
	view->slotsView->HideSetEffects();
	const auto& item = slot->item();
	const Vector3 anchor = slot->equipmentCard->tooltipPosition->transform().worldPosition();
	// An empty slot gets a tooltip too, with a null item and a sell price of 0.
	view->slotsView->tooltip->Present({anchor.x, anchor.y}, item, equipmentBalanceManager,
		item ? economy.EquipmentSellPrice(item->equipmentInstance()->rank()) : 0);
}

void SimpleCharacterEquipmentViewController::DeselectSlot() {
	// The field is cleared before the tooltip is hidden. If hiding raises onClose, which is bound
	// to this method, the nested call finds null and returns.
	const auto slot = std::exchange(selectedSlotView, nullptr);
	if (!slot) return;
	slot->SetSelectionState(false);
	view->slotsView->tooltip->Hide();
}

void SimpleCharacterEquipmentViewController::SwitchViewMode() {
	DeselectSlot();
	view->SwitchViewMode(!view->isEquipmentView());
}

// Runs once when bound and again whenever the roster's availability changes. While the roster is
// unavailable, the manage option is locked.
void SimpleCharacterEquipmentViewController::SwitchManageState(bool rosterAvailable) {
	using enum EquipmentTooltipOptions;
	view->slotsView->tooltip->SetLockedOptions(rosterAvailable ? None : Manage);
}

// The result is also null when the menu bar is gone or when the open popup is a different one. The
// pointer is borrowed, so look it up again rather than storing it.
IRosterPopup* SimpleCharacterEquipmentViewController::rosterPopup() const {
	const auto menuBar = menuTabViewController.lock();
	return menuBar ? dynamic_cast<IRosterPopup*>(menuBar->presentedPopup().get()) : nullptr;
}

void SimpleCharacterEquipmentViewController::OpenRoster() {
	const auto menuBar = menuTabViewController.lock();
	// Selecting the tab that is open would close it.
	if (menuBar && !rosterPopup()) menuBar->SelectTab(MenuTabType::Roster);
	// Looked up again because SelectTab may only just have opened the roster. If it is still not
	// there, the request is dropped.
	if (IRosterPopup* roster = rosterPopup()) roster->PresentEquipmentOnLoad();
}

} // namespace critters

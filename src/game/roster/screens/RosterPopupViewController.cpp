/*
 * Keeps the critter grid, the equipment tab, the skill tooltip and the view in step with one
 * selected critter. A grid tap or the equipment tab writes to RosterSelection, and ShowCharacter
 * reacts by redrawing the view and moving the bindings to the new critter. Loading builds the grid
 * and the embedded controllers first and binds events last. Entering a mode clears the skill and
 * equipment selections before the view switches. The lookups at the end read the view and the grid
 * handler, so they need a loaded popup.
 */
#include "game/roster/screens/RosterPopupViewController.h"

#include "game/critters/screens/cards/CharacterGridData.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/sell/SellEquipmentPopupViewController.h"
#include "game/equipment/screens/slots/EquipmentSlotView.h"
#include "game/equipment/screens/tab/CharacterEquipmentViewController.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/roster/screens/IncreaseRosterButtonViewController.h"
#include "game/roster/screens/LearnSkillHint.h"
#include "game/roster/screens/RosterGridHandler.h"
#include "game/roster/screens/SwitchCharacterLock.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualCellExtensions.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

// A separate object to avoid a reference cycle: the popup owns the equipment tab, which in turn owns the selection.
class RosterSelection final : public ICharacterSelectionHandler {
public:
	BindableEvent<RosterPopupViewController::Critter> selected;

	RosterSelection(RosterPopupViewController::Critter critter, IRosterReader& roster)
		: selected(false, std::move(critter)), roster(roster) {}

	IEventBinder<RosterPopupViewController::Critter>& selectedCharacterBinder() override { return selected; }
	// Translates a party position into a critter, so that this path raises the same event as a tap
	// in the grid.
	void Set(std::int32_t partyMemberIndex) override { selected.Set(roster.GetPartyMember(partyMemberIndex)); }

private:
	IRosterReader& roster;
};

using Self = RosterPopupViewController;

// The equipment tab receives the selection in its constructor, so the selection member has to stay
// declared before it. The roster reader in turn has to be declared before the selection.
RosterPopupViewController::RosterPopupViewController(
	Critter critter, std::shared_ptr<IRewarder> rewarder, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  selection(std::make_shared<RosterSelection>(std::move(critter), rosterCache)),
	  characterEquipmentViewController(Own(viewControllerFactory.Create<CharacterEquipmentViewController>(
		  ViewControllerFactory::Selection(selection), std::move(rewarder)))) {
	SetCanClose(false);
	// As a part of disposables, the bindings of the last critter end with the popup, yet
	// ShowCharacter can still dispose of them alone on each change.
	disposables.AddPart(characterBindings);
}

RosterPopupViewController::Critter RosterPopupViewController::selectedCharacter() const {
	return selection->selected.value();
}

Task<> RosterPopupViewController::OnLoadComplete(CancellationToken cancellation) {
	rosterGridHandler = Own(
		Make<RosterGridHandler>(*view->critterGrid, viewControllerFactory, rosterService, rosterCache));
	rosterGridHandler->Initialize(selectedCharacter());
	const auto expansionButton = Own(viewControllerFactory.CreateIncreaseRosterButton());
	co_await expansionButton->LoadWithView(view->increaseRosterButtonView, cancellation, false);
	co_await characterEquipmentViewController->LoadWithView(view->equipmentView, cancellation, false);

	BindButtons();
	// Binding waits until both embedded views have loaded. BindAndInvoke then shows the initial
	// critter at once, while the other handlers run only on later events.
	disposables.Add({
		rosterGridHandler->onCharacterSelected.Bind(
			this, [this](const Critter& critter) { selection->selected.Set(critter); }),
		selection->selected.BindAndInvoke(this, &Self::ShowCharacter),
		characterEquipmentViewController->onSlotSelected.Bind(this, [this] { view->ShowRelicsGrid(false); }),
		view->onSkillSelected.Bind(this, &Self::SetSelectedSkill),
		view->skillTooltip->onClose().Bind(this, [this] { SetSelectedSkill(NoSkill); }),
	});
	// The grid handler starts with Rank just as orderingMode does, so only the label has to be set
	// here.
	view->SetFilter(orderingMode);
	// Has to be set before the call below, which otherwise returns early. A request made during
	// loading is only remembered in the flag and is carried out here.
	isReady = true;
	if (presentEquipmentOnLoad) PresentEquipmentOnLoad();
}

void RosterPopupViewController::BindButtons() {
	disposables.Add({
		view->relicsButton->clicked().Bind(this, &Self::EnterCritterMode),
		view->closeRelicsButton->clicked().Bind(this, &Self::EnterCritterMode),
		view->skillsButton->clicked().Bind(this, &Self::EnterSkillsMode),
		view->critterFilterButton->clicked().Bind(this, &Self::NextOrdering),
		view->sellEquipmentButton->clicked().Bind(this, &Self::OpenSellPopup),
		// Both buttons are hidden while no critter is selected.
		view->totalStatsButton->clicked().Bind(
			this, [this] { popupFactory.CreateTotalStatsPopup(selectedCharacter()); }),
		view->lockButton->clicked().Bind(
			this, [this] { SwitchCharacterLock(*selectedCharacter(), characterService, toastFactory); }),
	});
}

// The back key leads from the relics to the critters, unless the popup has opened on the relics.
void RosterPopupViewController::OnCloseDenied() {
	// Each call undoes one layer. With set effects shown over an inventory that the player opened,
	// the first call hides the effects, the second returns to the critters and the third closes
	// the popup.
	EquipmentSlotsView& slots = *view->equipmentView->slotsView;
	if (slots.showsSetEffects()) return slots.HideSetEffects();
	if (view->showsRelicsGrid() && !presentEquipmentOnLoad) return EnterCritterMode();
	Close();
}

Task<> RosterPopupViewController::OnClose(CancellationToken cancellation) {
	rosterService.RemoveCrittersNewBadge();
	return AnimatedPopupViewController::OnClose(std::move(cancellation));
}

void RosterPopupViewController::PresentEquipmentOnLoad() {
	// Set even if the popup is not ready, since OnLoadComplete reads it. While it stays set, the
	// back key closes the popup instead of returning to the critters.
	presentEquipmentOnLoad = true;
	if (!isReady || !view) return;
	characterEquipmentViewController->PresentInventory();
	view->ShowRelicsGrid(true);
}

void RosterPopupViewController::ShowCharacter(const Critter& critter) {
	// Without a critter the details stay hidden, as the view left them on creation.
	if (!critter) return;
	SetSelectedSkill(NoSkill);
	view->SetSelectedCharacter(critter);
	// The bindings of the previous critter have to go first, or its lock and power changes would
	// still reach the view.
	characterBindings.Dispose();
	// The lock is bound without an initial call, because SetSelectedCharacter has just shown it.
	// The power has not been shown yet, so its binding is invoked at once.
	characterBindings.Add({
		critter->lockedState().Bind(view.get(), &RosterPopupView::SwitchLock),
		critter->powerScore().BindAndInvoke(view.get(), &RosterPopupView::SetPower),
	});
}

// With nothing presented, index 2 opens skill 2, a second 2 closes it, and 0 while 2 is open
// switches to skill 0. Any index other than NoSkill needs a selected critter and a valid skill
// slot.
void RosterPopupViewController::SetSelectedSkill(int index) {
	if (index == presentedSkillIndex && index == NoSkill) return;
	const Critter critter = selectedCharacter();
	// A skill that is not purchased only raises a hint. The presented index stays as it is, so the
	// tooltip of another skill remains open.
	if (index != NoSkill && !critter->skills()[index]->isPurchased())
		return toastFactory.ShowToast(LearnSkillHintKey(*critter, rosterCache), ToastLayer::Popup);
	// Updated before the tooltip is hidden, so that a call from its onClose finds NoSkill already
	// and returns at the first check.
	presentedSkillIndex = index == presentedSkillIndex ? NoSkill : index;
	view->DeselectSkills();
	if (presentedSkillIndex == NoSkill) return view->skillTooltip->Hide();

	CharacterSkillButtonView& button = *view->skillButtonViews[index];
	view->skillTooltip->Present(critter->skills()[index], critter, button.tooltipPosition(), SkillTooltip::WithIcon);
	button.SwitchSelectionMask(true);
}

void RosterPopupViewController::DeselectEverything() {
	characterEquipmentViewController->DeselectAll();
	view->equipmentView->slotsView->HideSetEffects();
	SetSelectedSkill(NoSkill);
}

void RosterPopupViewController::EnterCritterMode() {
	// Once the player has chosen a mode, the popup no longer counts as opened on the relics, and
	// the back key leads from them to the critters again.
	presentEquipmentOnLoad = false;
	DeselectEverything();
	view->ShowCritterRelics();
}

void RosterPopupViewController::EnterSkillsMode() {
	presentEquipmentOnLoad = false;
	DeselectEverything();
	view->ShowCritterSkills();
}

void RosterPopupViewController::NextOrdering() {
	orderingMode = NextGridOrdering(orderingMode);
	rosterGridHandler->UpdateSorting(orderingMode);
	view->SetFilter(orderingMode);
}

void RosterPopupViewController::OpenSellPopup() {
	const auto popup = std::dynamic_pointer_cast<SellEquipmentPopupViewController>(popupFactory.CreateEquipmentSell());
	// A sale clears the selection in the equipment tab, so that no sold item stays selected there.
	popup->onEquipmentSell.Bind(characterEquipmentViewController.get(), &CharacterEquipmentViewController::DeselectAll);
}

Ref<IClickable> RosterPopupViewController::GetSlotOfType(EquipmentType type) const {
	const EquipmentSlotView& slot = view->equipmentView->slotsView->GetSlotOfType(type);
	return slot.item() ? Ref<IClickable>(slot.equipmentCard) : Ref<IClickable>(slot.button);
}

Ref<IClickable> RosterPopupViewController::GetWeaponSlot() const {
	return view->equipmentView->slotsView->GetSlotOfType(EquipmentType::Weapon).button;
}

bool RosterPopupViewController::ShowFirstRelic(EquipmentType type) {
	// The scroll comes before the lookup, so the result tells whether there is a card after it.
	characterEquipmentViewController->ShowFirstInInventory(type);
	return !!GetFirstRelic(type);
}

BaseEquipmentInventoryView::RelicAndCard RosterPopupViewController::GetFirstRelicAndCard(EquipmentType type) const {
	return view->equipmentView->inventoryView->GetFirstRelicAndCard(type);
}

Ref<IClickable> RosterPopupViewController::GetInventoryEquipButton() const {
	return characterEquipmentViewController->GetInventoryTooltipEquipButton();
}

Ref<IClickable> RosterPopupViewController::GetInventoryUpgradeButton() const {
	return view->equipmentView->inventoryView->equipmentDetailsTooltip->GetUpgradeButton();
}

Ref<IClickable> RosterPopupViewController::GetEquippedUpgradeButton() const {
	return characterEquipmentViewController->GetUpgradeButton();
}

std::pair<RosterPopupViewController::Critter, Ref<IClickable>> RosterPopupViewController::GetBestCritter() const {
	const auto cards = rosterGridHandler->GetPresentedCards();
	// Pairs compare by rank first, so rank 5 at level 10 beats rank 4 at level 90. On a full tie
	// the earlier card wins. Only presented cards take part.
	const auto best = std::ranges::max_element(
		cards, {}, [](const auto& card) { return std::pair(card.first->rank(), card.first->level()); });
	if (best == cards.end()) return {};
	return {best->first, VirtualCellExtensions::AsClickable(*best->second)};
}

// The index counts the presented cards, not the whole roster. It gives null when it is out of
// range, and also while the cards are still appearing.
Ref<IClickable> RosterPopupViewController::GetCardByIndex(std::size_t index) const {
	const auto cards = rosterGridHandler->GetPresentedCards();
	return index < cards.size() ? VirtualCellExtensions::AsClickable(*cards[index].second) : nullptr;
}

Ref<IClickable> RosterPopupViewController::GetCardByCharacter(const Critter& critter) const {
	for (const auto& [shown, cell] : rosterGridHandler->GetPresentedCards()) {
		// Compares pointers, so the critter has to be the same object that the grid shows.
		if (shown == critter) return VirtualCellExtensions::AsClickable(*cell);
	}
	return nullptr;
}

} // namespace critters

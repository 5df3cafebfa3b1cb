/*
 * Adds healing states and live values to the base popup by overriding its hooks. The roster's set
 * of healing characters decides both who may join, in Admits, and how a grid card looks, in
 * ShowOnCard. When characters have healed, the visible cells are refreshed. The party slots are
 * separate from the grid: each keeps its own bindings to the critter it shows.
 */
#include "game/party/screens/management/AdvancedPartyManagementPopupViewController.h"

#include "game/critters/screens/cards/AdvancedCharacterCardViewController.h"
#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/IToastFactory.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

namespace critters {

Task<> AdvancedPartyManagementPopupViewController::OnLoadComplete(CancellationToken cancellation) {
	// Makes the bindings of each slot part of the popup's own, so they end with it, though a
	// single slot can still be cleared earlier.
	for (Disposables& bindings : partySlotsDisposables) disposables.AddPart(bindings);
	disposables.Add(rosterCache.charactersHealed().Bind(this, [this] { OnCharactersHealed(); }));
	return PartyManagementPopupViewController::OnLoadComplete(std::move(cancellation));
}

void AdvancedPartyManagementPopupViewController::OnCharactersHealed() {
	view->virtualVerticalGrid->RefreshVisibleCells(UpdateType::Immediate);
}

// Not a pure test: a refusal also shows a toast, so call it only when the player really tries to
// add the critter.
bool AdvancedPartyManagementPopupViewController::Admits(const Critter& critter) {
	if (!rosterCache.healingCharacters().Contains(critter)) return true;
	toastFactory.ShowToast("character_is_healing_toast", ToastLayer::Popup);
	return false;
}

std::shared_ptr<CharacterCardViewController> AdvancedPartyManagementPopupViewController::MakeCard() {
	Object& card = viewObject()->Find<AdvancedPartyManagementPopupView>()->cardView.Instantiate(viewObject().get());
	return viewControllerFactory.Create<AdvancedCharacterCardViewController>(
		Ref<AdvancedCharacterCardView>(card.Find<AdvancedCharacterCardView>()));
}

void AdvancedPartyManagementPopupViewController::ShowOnCard(
	CharacterCardViewController& card, const CharacterGridData& entry) {
	PartyManagementPopupViewController::ShowOnCard(card, entry);
	card.SetHealingState(rosterCache.healingCharacters().Contains(entry.character()));
}

void AdvancedPartyManagementPopupViewController::BindCharacterToPartySlot(std::size_t slot, const Critter& critter) {
	Disposables& bindings = partySlotsDisposables[slot];
	// The bindings to the previous critter must go first. If A is replaced by B, A's health would
	// otherwise still be written to this card.
	bindings.Dispose();
	PartyCharacterCard* card = &slotCard(slot);
	card->SetLayout(CardLayout::PartyRooster);
	// An empty slot keeps the layout but gets no bindings.
	if (!critter) return;
	// Each handler also runs once now, so the card is right before the first change. The maximum
	// is set before the current value.
	bindings.Add({critter->maxHp().BindAndInvoke(card, &PartyCharacterCard::UpdateMaxHp),
		critter->currentHp().BindAndInvoke(card, &PartyCharacterCard::UpdateHp),
		critter->maxXp().BindAndInvoke(card, &PartyCharacterCard::UpdateMaxXp),
		critter->currentXp().BindAndInvoke(card, &PartyCharacterCard::UpdateXp)});
}

} // namespace critters

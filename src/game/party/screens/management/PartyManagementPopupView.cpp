/*
 * Puts the state chosen by the popup's controller on screen and makes no decisions about the party
 * itself. List connects names to the members, and the setters rely on these being filled. The
 * confirm button and its warning are updated in one call, so they change together.
 */
#include "game/party/screens/management/PartyManagementPopupView.h"

#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/party/screens/slots/PartySlotsView.h"
#include "game/ui/cells/IncreaseRosterButtonView.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/wallet/AmountText.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// Null when there is no warning.
const char* KeyOf(PartyManagementPopupView::ConfirmationMessage message) {
	using enum PartyManagementPopupView::ConfirmationMessage;
	// A new message without a case here falls to the default and shows no warning.
	switch (message) {
	case PartyLocked: return "party_changes_locked_warning";
	case WildCritterWaits: return "party_wild_critter_warning";
	case ProgressReset: return "progress_reset_warning";
	case NoCharacters: return "no_characters_warning";
	default: return nullptr;
	}
}

} // namespace

// The base class lists its own members first. The names are independent of the C++ members, as
// "scrollerParent" for scrollerParent_ shows.
void PartyManagementPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("slotsView", slotsView)("scrollerParent", scrollerParent_)("confirmButton", confirmButton);
	m("resetButton", resetButton)("closeButton", closeButton)("filterButton", filterButton);
	m("partyPowerScore", partyPowerScore)("filterName", filterName)("confirmationTextLabel", confirmationTextLabel);
	m("confirmParent", confirmParent)("rosterCounter", rosterCounter)("rosterIncreaseButton", rosterIncreaseButton);
	m("virtualVerticalGrid", virtualVerticalGrid);
}

void PartyManagementPopupView::SetTeamPower(std::int32_t teamPower) {
	partyPowerScore->SetText(ToGroupedString(teamPower));
}

// The two arguments are independent, so the button can stay usable beside a warning, for example
// true with ProgressReset.
void PartyManagementPopupView::SwitchConfirmButtonState(bool state, ConfirmationMessage confirmationMessage) {
	confirmButton->SetInteractable(state);
	confirmButton->SetButtonStyle(state ? UIButtonStyle::Affirmative : UIButtonStyle::Disabled);
	const char* key = KeyOf(confirmationMessage);
	confirmParent->SetActive(key != nullptr);
	// Without a warning the label is emptied as well as hidden, so no old text is left in it.
	if (key)
		Localizer::ApplyLocalization(confirmationTextLabel, key);
	else
		confirmationTextLabel->SetText("");
}

void PartyManagementPopupView::SetFilterNameKey(const std::string& key) {
	Localizer::ApplyLocalization(filterName, key);
}

// An index out of range throws std::out_of_range. This includes negative ones, since the cast
// turns -1 into the largest size_t.
Ref<IClickable> PartyManagementPopupView::GetPartySlotButton(int index) const {
	return slotsView->partyCharacterCards.at(static_cast<std::size_t>(index))->button;
}

} // namespace critters

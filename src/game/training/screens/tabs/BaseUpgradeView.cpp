/*
 * Controls the upgrade button and the two alternative texts of a training tab. The button is
 * shared between tabs, so Setup has to claim it again with this tab's label and cost. The choice
 * of text is remembered in auxState, which lets ShowText restore it later.
 */
#include "game/training/screens/tabs/BaseUpgradeView.h"

#include "game/wallet/ItemType.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void BaseUpgradeView::List(Members& m) {
	m("bgSprite", bgSprite)("textContainer", textContainer)("auxTextContainer", auxTextContainer)("auxText", auxText);
	m("upgradeButton", upgradeButton)("slots", slots);
}

void BaseUpgradeView::Setup(Critter critter, std::int64_t initialCost, const std::string& upgradeLabel) {
	selectedCharacter = std::move(critter);
	upgradeLabel_ = upgradeLabel;
	upgradeButton->SetActive(true);
	// Needs the label stored above. It also enables the button for a positive cost, so the button
	// must be disabled after this call, not before.
	SetButtonCost(initialCost);
	SetUpgradeButtonState(false);
}

void BaseUpgradeView::SetUpgradeButtonState(bool isInteractable) {
	upgradeButton->SetButtonStyle(isInteractable ? UIButtonStyle::Action : UIButtonStyle::Disabled);
	upgradeButton->SetInteractable(isInteractable);
}

void BaseUpgradeView::SetButtonCost(std::int64_t cost) {
	SetUpgradeButtonState(cost > 0);
	const auto label = Localizer::Localize(upgradeLabel_);
	// A cost of 500 shows the label with the amount, while 0 leaves just the label.
	if (cost == 0) return upgradeButton->SetText(label);
	upgradeButton->SetTextWithAmount(label, cost, UIButtonIcon::Coin, ToColor(ItemType::SoftCurrency));
}

void BaseUpgradeView::SetAvailableCritters(std::int32_t availableOfferingsCount) {
	SetAuxState(availableOfferingsCount < 1);
	if (auxState) Localizer::ApplyLocalization(auxText, "no_critters_available_label");
}

void BaseUpgradeView::SetAuxState(bool showsAuxText) {
	auxState = showsAuxText;
	auxTextContainer->SetActive(auxState);
	textContainer->SetActive(!auxState);
}

} // namespace critters

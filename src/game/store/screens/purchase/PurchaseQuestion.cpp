/*
 * Builds the texts and buttons with which the store asks before it takes payment.
 */
#include "game/store/screens/purchase/PurchaseQuestion.h"

#include "velmora/platform/localization/Localizer.h"

namespace critters {

// The decline button gets no action here. The given button is moved in behind it unchanged.
OptionsSelectionSetup PurchaseQuestion(OptionButton buyButton, PopupCurrencies::Set currencies) {
	return {.title = Localizer::Localize("purchase_store_confirmation_title"),
		.text = Localizer::Localize("purchase_store_confirmation_text"),
		.optionButtons = {{.title = Localizer::Localize("no_label"), .buttonStyle = UIButtonStyle::Sell},
			std::move(buyButton)},
		.currenciesToDisplay = std::move(currencies)};
}

// Has an icon and an amount but no title: for 50 gems, the amount is 50 next to the gem icon.
OptionButton UnlockSlotButton(std::int64_t gems) {
	return {.buttonStyle = UIButtonStyle::Gems,
		.amountIcon = UIButtonIcon::Gem,
		.amountColor = ToColor(ItemType::HardCurrency),
		.withAmount = true,
		.amount = gems};
}

} // namespace critters

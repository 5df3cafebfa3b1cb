/*
 * Builds the yes/no popup for buying a party slot and passes its outcomes on as callbacks. The yes
 * button runs the purchase as its validation, and a failed validation leads to the offer of gems.
 */
#include "game/party/screens/SharedPopupOptions.h"

#include "game/data/Economy.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"
#include "game/rules/UIButtonIcon.h"
#include "game/rules/UIButtonStyle.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/wallet/ItemType.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// Returns once the popup has been requested, and the callbacks run later. They hold the factory
// and the roster service by reference, so both must outlive the popup, while onPurchaseSuccess is
// copied.
void SharedPopupOptions::PresentSlotPurchaseOption(const Economy& economy, PopupFactory& popupFactory,
	const IRosterReader& rosterCache, RosterService& rosterService, bool triggerSmartGemPurchase,
	PopupShowBehavior showBehavior, std::function<void()> onPurchaseSuccess) {
	const auto purchase = [&rosterService, onPurchaseSuccess] {
		// Returning false marks the validation as failed, which leads to offerGems.
		// onPurchaseSuccess may be empty, so it is tested before the call.
		if (!rosterService.TryPurchasePartySlot()) return false;
		if (onPurchaseSuccess) onPurchaseSuccess();
		return true;
	};
	const auto offerGems = [&popupFactory, &rosterService, triggerSmartGemPurchase] {
		if (triggerSmartGemPurchase)
			popupFactory.CreateSmartGemsPurchase(rosterService.GetPartySlotCost());
		else
			OORPopupHelper::Show(popupFactory, ItemType::HardCurrency, PopupShowBehavior::HideAll);
	};
	// The price depends on how many slots are already open. With a maximum of 5 and 2 still
	// locked, the cost is that for 3 unlocked slots.
	const std::int32_t unlockedSlots = Defines::MaxPartySlots - rosterCache.lockedPartySlotsChangedBinder().value();
	const OptionButton no{.title = Localizer::Localize("no_label"), .buttonStyle = UIButtonStyle::Sell};
	const OptionButton yes{.title = Localizer::Localize("yes_label"),
		.buttonStyle = UIButtonStyle::Gems,
		.amountIcon = UIButtonIcon::Gem,
		.amountColor = ToColor(ItemType::HardCurrency),
		.withAmount = true,
		.amount = economy.PartySlotUnlockCost(unlockedSlots),
		.validation = purchase,
		.onValidationFail = offerGems,
		.canRememeber = true};
	popupFactory.CreateOptionsPopup({.title = Localizer::Localize("purchase_party_slot_title"),
										.text = Localizer::Localize("purchase_party_slot_text"),
										.optionButtons = {no, yes},
										.currenciesToDisplay = PopupCurrencies::HardCurrencyOnly},
		showBehavior);
}

} // namespace critters

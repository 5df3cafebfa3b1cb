/*
 * Compares the free slots with the number needed and, if they fall short, offers one more
 * expansion for soft currency. Capacity and free slots are computed on every call from the roster
 * reader, the economy and the open reservations. An offer keeps the price and the expansion count
 * from when it was opened, and Purchase checks that count again on acceptance.
 */
#include "game/roster/screens/RosterSizeExpansionHandler.h"

#include "game/data/Economy.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterCapacity.h"
#include "game/roster/RosterService.h"
#include "game/rules/IToastFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/CoinOption.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

std::int32_t RosterSizeExpansionHandler::expansionCount() const { return rosterCache.rosterExpansionsBinder().value(); }

std::int32_t RosterSizeExpansionHandler::capacity() const { return RosterCapacity(economy, expansionCount()); }

std::int32_t RosterSizeExpansionHandler::freeSlots() const {
	// With a capacity of 50, 48 critters and 1 reservation, 1 slot is free: a request for 1 fits,
	// one for 2 does not.
	return capacity() - rosterCache.rosterSize() - reservedSlots;
}

bool RosterSizeExpansionHandler::HandleRosterExpansionIfNeeded(PopupFactory& popupFactory, std::int32_t requiredSlots) {
	if (HasRoomFor(requiredSlots)) return false;
	HandleRosterExpansion(popupFactory);
	// Also true at the maximum size, where only a toast appears.
	return true;
}

Token RosterSizeExpansionHandler::ReserveSlot() {
	++reservedSlots;
	// The token shares ownership of this handler, so the counter still exists when the slot is
	// given back.
	return MakeToken([self = SharedFrom(this)] { --self->reservedSlots; });
}

void RosterSizeExpansionHandler::HandleRosterExpansion(PopupFactory& popupFactory) {
	const std::int32_t count = expansionCount();
	if (count >= economy.MaxRosterExpansions())
		return toastFactory.ShowToast("roster_max_expansions_toast", ToastLayer::Popup);

	// A double tap must not stack offers.
	const auto open = offer.lock();
	// Only an offer on top blocks a new one. If another popup covers it, a second offer can open.
	if (open && open == popupFactory.popupStack()->topPopup()) return;

	// Both are singletons of the scope, which outlives all popups.
	const std::int64_t cost = economy.RosterExpansionCost(count);
	OptionButton purchase = CoinOption(Localizer::Localize("purchase_label"), cost);
	// The balance is read when the validation runs, so currency gained while the offer is open
	// counts.
	purchase.validation = [this, cost] { return brokerReader.Has(ItemType::SoftCurrency, cost); };
	purchase.onAccept = [this, count] { Purchase(count); };
	purchase.onValidationFail = [&popupFactory, cost] {
		popupFactory.CreateSmartOORPopup(ItemType::SoftCurrency, cost);
	};
	// The offer can also open with slots left, for example when 5 are needed and 2 are free. The
	// text for a full roster appears only if not even one critter fits.
	const char* text = HasRoomFor(1) ? "increase_roster_option_text" : "increase_full_roster_option_text";
	offer = popupFactory.CreateOptionsPopup(
		{.title = Localizer::Localize("increase_roster_option_title"),
			.text = Localizer::Localize(text, economy.RosterSlotsPerExpansion()),
			.optionButtons = {{.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Sell},
				purchase},
			.currenciesToDisplay = PopupCurrencies::SoftCurrencyOnly},
		PopupShowBehavior::None);
}

void RosterSizeExpansionHandler::Purchase(std::int32_t offeredAtCount) {
	// If two offers were open at the same time, the price of the second is outdated after the first purchase.
	if (expansionCount() == offeredAtCount) rosterService.PurchaseRosterIncrease();
}

} // namespace critters

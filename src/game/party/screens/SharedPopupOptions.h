#pragma once

#include "game/ui/popups/PopupPresentationArgs.h"

namespace critters {

class Economy;
class IRosterReader;
class PopupFactory;
class RosterService;

// Confirmation popups that several of the party's screens use.
namespace SharedPopupOptions {

// Offers the next locked party slot for gems. If the player holds too few, the popup stays open, and a second one
// offers to open the store or, with triggerSmartGemPurchase, only explains what is missing.
void PresentSlotPurchaseOption(const Economy& economy, PopupFactory& popupFactory, const IRosterReader& rosterCache,
	RosterService& rosterService, bool triggerSmartGemPurchase, PopupShowBehavior showBehavior,
	std::function<void()> onPurchaseSuccess = {});

} // namespace SharedPopupOptions

} // namespace critters

#pragma once

#include "game/ui/popups/PopupPresentationArgs.h"

class Economy;
class IRosterReader;
class PopupFactory;
class RosterService;

// Questions that several screens ask.
namespace SharedPopupOptions {

// Offers the next locked party slot for gems. Without enough of them the question stays open, and the player is led to
// the store or, with triggerSmartGemPurchase, only told so.
void PresentSlotPurchaseOption(const Economy& economy, PopupFactory& popupFactory, const IRosterReader& rosterCache,
	RosterService& rosterService, bool triggerSmartGemPurchase, PopupShowBehavior showBehavior,
	std::function<void()> onPurchaseSuccess = {});

} // namespace SharedPopupOptions

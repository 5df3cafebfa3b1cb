/*
 * Shows the state of one product by switching parts of the cell on and off. The setters for free,
 * locked and purchased each keep a flag and refresh the overlay, which depends on all three. One
 * label serves both the purchased note and the countdown, so the order of calls matters.
 */
#include "game/store/screens/tabbed/StoreProductCellV2.h"

#include "game/store/screens/Countdown.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

void StoreProductCellV2::List(Members& m) {
	m("cardParent", cardParent)("button", button)("overlayButton", overlayButton)("lockIcon", lockIcon);
	m("overlay", overlay)("purchasedText", purchasedText)("frameImage", frameImage);
	m.Optional("freePip", freePip).Optional("shinyMotionController", shinyMotionController);
}

void StoreProductCellV2::AdjustAttachment() {
	if (cardParent->children().empty()) return;
	if (Rectangle* card = cardParent->children().front()->transform().rectangle()) card->Stretch();
}

void StoreProductCellV2::FreePurchaseAvailable(bool isAvailable) {
	freeAvailable = isAvailable;
	if (shinyMotionController) isAvailable ? shinyMotionController->StartShiny() : shinyMotionController->StopShiny();
	if (freePip) freePip->SetActive(isAvailable);
	RefreshOverlay();
}

void StoreProductCellV2::SetLocked(bool locked) {
	locked_ = locked;
	lockIcon->SetActive(locked);
	// Unlocking does not restore the text and style, so set those for the price first and call
	// this last.
	if (locked) {
		button->SetText(Localizer::Localize("unlock_label"));
		button->SetButtonStyle(UIButtonStyle::Action);
	}
	RefreshOverlay();
}

void StoreProductCellV2::SetPurchased(bool isPurchased) {
	purchased = isPurchased;
	if (purchased) Localizer::ApplyLocalization(purchasedText, "purchased_label");
	// Also hides a running countdown when the product is not purchased, so UpdateTimer has to
	// follow if one is needed.
	purchasedText->object().SetActive(purchased);
	button->SetActive(!purchased);
	RefreshOverlay();
}

void StoreProductCellV2::SetNextPurchaseTime(std::optional<DateTime> time) {
	nextPurchaseTime_ = time;
	if (!time) purchasedText->object().SetActive(false);
}

void StoreProductCellV2::UpdateTimer(DateTime now) {
	// Once the time is reached, the label keeps its last text until the owner updates the cell.
	if (!nextPurchaseTime_ || *nextPurchaseTime_ <= now) return;
	purchasedText->SetText(CountdownText(*nextPurchaseTime_ - now));
	purchasedText->object().SetActive(true);
}

} // namespace critters

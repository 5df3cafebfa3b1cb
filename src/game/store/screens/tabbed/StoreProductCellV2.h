#pragma once

#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// The cell of a product in the tabbed store: its card, and its price below. The whole cell handles taps, not the price
// button. It is dimmed while the product is locked or sold out, unless it is available for an advertisement.
class StoreProductCellV2 final : public Component {
public:
	Ref<Object> cardParent;
	Ref<UiButton> button;
	Ref<UiButton> overlayButton;

	// Stretches the card to fill the cell.
	void AdjustAttachment();
	void FreePurchaseAvailable(bool isAvailable);
	bool locked() const { return locked_; }
	void SetLocked(bool locked);
	void SetPurchased(bool isPurchased);
	void SetFrameColor(const Color& color) { frameImage->SetTint(color); }
	// When the product can be claimed again; empty when it need not wait.
	std::optional<DateTime> nextPurchaseTime() const { return nextPurchaseTime_; }
	void SetNextPurchaseTime(std::optional<DateTime> time);
	void UpdateTimer(DateTime now);

	void List(Members& m) override;

private:
	void RefreshOverlay() { overlay->SetActive(!freeAvailable && (locked_ || purchased)); }

	Ref<Object> lockIcon;
	Ref<Object> freePip;
	Ref<ShinyMotionController> shinyMotionController;
	Ref<Object> overlay;
	Ref<Label> purchasedText;
	Ref<Image> frameImage;

	std::optional<DateTime> nextPurchaseTime_;
	bool locked_ = false;
	bool purchased = false;
	bool freeAvailable = false;
};

} // namespace critters

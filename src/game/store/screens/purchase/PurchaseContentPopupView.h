/*
 * Holds the widgets of the content popup and merges its two ways to dismiss it into one event.
 */
#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// The cards of a product with several rewards, above its price.
class PurchaseContentPopupView final : public BaseAnimatedPopupView {
public:
	// LoadRewardCards moves its cards in front of the other children of this object.
	Ref<Object> contentParent;
	Ref<UiButton> buyButton;

	IEventBinder<>& onClose() { return closeButton->clicked(); }

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("contentParent", contentParent)("buyButton", buyButton)("closeButton", closeButton)(
			"cancelButton", cancelButton);
	}
	void OnCreated() override {
		BaseAnimatedPopupView::OnCreated();
		// Passes the tap on as a click of the close button, so that onClose needs only one source.
		cancelButton->clicked().Bind(this, [this] { closeButton->Invoke(); });
	}

private:
	Ref<UiButton> closeButton;
	Ref<UiButton> cancelButton;
};

} // namespace critters

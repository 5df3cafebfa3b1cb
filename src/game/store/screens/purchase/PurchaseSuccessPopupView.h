#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// The cards of the products that were bought.
class PurchaseSuccessPopupView final : public BaseAnimatedPopupView {
public:
	Ref<Object> contentParent;

	IEventBinder<>& onClose() { return confirmButton->clicked(); }

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("contentParent", contentParent)("confirmButton", confirmButton);
	}

private:
	Ref<UiButton> confirmButton;
};

} // namespace critters

#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// Explains idle rewards. All of its content is in the template.
class AfkDetailsPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> closeButton;

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("closeButton", closeButton);
	}
};

} // namespace critters

#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

// Explains that the party goes on earning while the game is closed. All of that stands in its template.
class AfkDetailsPopupView final : public BaseAnimatedPopupView {
public:
	Ref<UiButton> closeButton;

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("closeButton", closeButton);
	}
};

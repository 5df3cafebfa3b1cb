#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

// A row of five stars to choose from.
class RateUsPopupView final : public BaseAnimatedPopupView {
public:
	std::vector<Ref<UiButton>> starButtons; // the lower ratings
	Ref<UiButton> fiveStarButton;

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("starButtons", starButtons)("fiveStarButton", fiveStarButton);
	}
};

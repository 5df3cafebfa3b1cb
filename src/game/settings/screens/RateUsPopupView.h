#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// A popup with a row of five stars to rate the game.
class RateUsPopupView final : public BaseAnimatedPopupView {
public:
	std::vector<Ref<UiButton>> starButtons; // one to four stars
	Ref<UiButton> fiveStarButton;

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("starButtons", starButtons)("fiveStarButton", fiveStarButton);
	}
};

} // namespace critters

#pragma once

#include "game/afk/screens/AfkDetailsPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// Explains idle rewards. It is shown to a player who is stuck, as a suggestion to take a break.
class AfkDetailsPopupViewController final : public AnimatedPopupViewController<AfkDetailsPopupView> {
public:
	NAMED(AfkDetailsPopupViewController);
	explicit AfkDetailsPopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		disposables.Add(view->closeButton->clicked().Bind(this, &AfkDetailsPopupViewController::Close));
		co_return;
	}
	Set currenciesToPresent() const override { return NoCurrencies; }
};

} // namespace critters

/*
 * Opens the evolution guide and closes it when its close button is pressed. The view starts its
 * own steps when it is created, so nothing has to be passed to it.
 */
#pragma once

#include "game/training/screens/results/EvolutionGuidePopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// The help popup behind the information button of the rank tab.
class EvolutionGuidePopupViewController final : public AnimatedPopupViewController<EvolutionGuidePopupView> {
public:
	NAMED(EvolutionGuidePopupViewController);
	explicit EvolutionGuidePopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		// Bound here because the button belongs to the view, which must be loaded first.
		disposables.Add(view->onCloseButtonPressed().Bind(this, &EvolutionGuidePopupViewController::Close));
		co_return;
	}
	Set currenciesToPresent() const override { return NoCurrencies; }
};

} // namespace critters

#pragma once

#include "game/settings/screens/RateUsPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

// Asks the player for stars. Five lead on to the store's in-app review, or to the game's store page when that cannot be
// shown; fewer only close the popup. Nothing is stored.
class RateUsPopupViewController final : public AnimatedPopupViewController<RateUsPopupView> {
public:
	explicit RateUsPopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }
	void OnFiveStarButtonPressed();

	bool appReviewTriggered = false;
};

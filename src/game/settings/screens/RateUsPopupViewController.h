#pragma once

#include "game/settings/screens/RateUsPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// Asks the player to rate the game. Five stars open the store's in-app review, or the game's store page when that is
// not available. Fewer stars only close the popup. The rating is not stored.
class RateUsPopupViewController final : public AnimatedPopupViewController<RateUsPopupView> {
public:
	NAMED(RateUsPopupViewController);
	explicit RateUsPopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return NoCurrencies; }
	void OnFiveStarButtonPressed();

	bool appReviewTriggered = false;
};

} // namespace critters

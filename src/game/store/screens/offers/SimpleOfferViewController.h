/*
 * Shows the offer, fills it with reward cards and then has the view add its plus signs.
 */
#pragma once

#include "game/store/screens/offers/BaseOfferViewController.h"
#include "game/store/screens/offers/SimpleOfferView.h"

namespace critters {

// An offer that shows each reward as a card.
class SimpleOfferViewController final : public BaseOfferViewController<SimpleOfferView> {
public:
	SimpleOfferViewController(Checkout::Product product, ViewControllerContext& context)
		: BaseOfferViewController(std::move(product), context) {}

private:
	Task<> LoadOffer(RewardCardLists rewards) override {
		ShowOffer();
		co_await LoadCards(std::move(rewards));
		// The signs are placed from the cards' positions, so they come last, a frame after
		// loading. The dispose token ties the wait to the life of this controller.
		co_await NextFrame(disposeToken());
		view->SetupPlusIcons();
	}
};

} // namespace critters

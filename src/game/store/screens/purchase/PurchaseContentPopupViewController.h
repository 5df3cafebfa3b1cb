/*
 * Connects the buttons of the popup and starts to load the product's cards. Loading runs in a
 * forgotten task, so OnLoadComplete ends without waiting for the cards, and the buttons are
 * connected before they appear. The purchase itself is left to the base class.
 */
#pragma once

#include "game/critters/CharacterFactory.h"
#include "game/store/screens/purchase/BuyingPopupViewController.h"
#include "game/store/screens/purchase/PurchaseContentPopupView.h"
#include "game/ui/controllers/CardFactory.h"

namespace critters {

// Confirms the purchase of a product with several rewards.
class PurchaseContentPopupViewController final : public BuyingPopupViewController<PurchaseContentPopupView> {
public:
	NAMED(PurchaseContentPopupViewController);
	PurchaseContentPopupViewController(Checkout::Product product, ViewControllerContext& context)
		: BuyingPopupViewController(std::move(product), context) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		using namespace StoreV2ProductsHelper;
		SetupBuyButton(*view->buyButton);
		disposables.Add(view->onClose().Bind(this, &PurchaseContentPopupViewController::Close));
		// GetCardsList runs before the task is made, so its exception for an unknown reward type
		// leaves through OnLoadComplete and is not lost with the forgotten task. The dispose token
		// is what cancels the loading.
		LoadRewardCards(
			GetCardsList(*product, characterFactory), cardFactory, disposables, view->contentParent, disposeToken())
			.Forget();
		co_return;
	}

	CardFactory& cardFactory = Inject();
	CharacterFactory& characterFactory = Inject();
};

} // namespace critters

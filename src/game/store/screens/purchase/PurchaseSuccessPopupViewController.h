#pragma once

#include "game/critters/CharacterFactory.h"
#include "game/store/screens/purchase/ProductCards.h"
#include "game/store/screens/purchase/PurchaseSuccessPopupView.h"
#include "game/ui/controllers/CardFactory.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

// Shows what a purchase has brought. The player has it already.
class PurchaseSuccessPopupViewController final : public AnimatedPopupViewController<PurchaseSuccessPopupView> {
public:
	PurchaseSuccessPopupViewController(std::shared_ptr<StoreProductInstanceV2> product, ViewControllerContext& context)
		: AnimatedPopupViewController(context), product(std::move(product)) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		using namespace StoreV2ProductsHelper;
		disposables.Add(view->onClose().Bind(this, &PurchaseSuccessPopupViewController::Close));
		LoadRewardCards(
			GetCardsList(*product, characterFactory), cardFactory, disposables, view->contentParent, disposeToken())
			.Forget();
		co_return;
	}

	CardFactory& cardFactory = Inject();
	CharacterFactory& characterFactory = Inject();
	const std::shared_ptr<StoreProductInstanceV2> product;
};

/*
 * Shows the cards of one or more bought products in a single popup. Products collect in a list,
 * which OnLoadComplete turns into cards when the view is there, while a product added later gets
 * its cards at once. Each product loads in its own forgotten task, cancelled through the dispose
 * token.
 */
#pragma once

#include "game/critters/CharacterFactory.h"
#include "game/store/screens/purchase/ProductCards.h"
#include "game/store/screens/purchase/PurchaseSuccessPopupView.h"
#include "game/ui/controllers/CardFactory.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// Shows the content of a purchase, which the player has received already.
class PurchaseSuccessPopupViewController final : public AnimatedPopupViewController<PurchaseSuccessPopupView> {
public:
	NAMED(PurchaseSuccessPopupViewController);
	using Product = std::shared_ptr<StoreProductInstanceV2>;

	PurchaseSuccessPopupViewController(Product product, ViewControllerContext& context)
		: AnimatedPopupViewController(context), products{std::move(product)} {}

	// Adds a product that was bought at the same time.
	void AddProduct(const Product& product) {
		products.push_back(product);
		// Without a view, the product just waits in the list until OnLoadComplete goes through it.
		if (view) AddContentCards(*product);
	}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		disposables.Add(view->onClose().Bind(this, &PurchaseSuccessPopupViewController::Close));
		for (const Product& product : products) AddContentCards(*product);
		co_return;
	}

	void AddContentCards(const StoreProductInstanceV2& product) {
		using namespace StoreV2ProductsHelper;
		// New cards go in front of those already present, so the product that finishes loading
		// last stands first.
		LoadRewardCards(
			GetCardsList(product, characterFactory), cardFactory, disposables, view->contentParent, disposeToken())
			.Forget();
	}

	CardFactory& cardFactory = Inject();
	CharacterFactory& characterFactory = Inject();
	// Starts with the product from the constructor, so it is never empty.
	std::vector<Product> products;
};

} // namespace critters

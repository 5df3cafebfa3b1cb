#pragma once

#include "game/store/screens/purchase/Checkout.h"
#include "game/store/screens/purchase/ProductCards.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// The base of the popups that confirm a purchase. The button buys the product once and closes the popup. If the
// purchase is not possible, the popup stays open below the one that explains why.
template<class TView>
class BuyingPopupViewController : public AnimatedPopupViewController<TView> {
protected:
	BuyingPopupViewController(Checkout::Product product, ViewControllerContext& context)
		: AnimatedPopupViewController<TView>(context), product(std::move(product)) {}

	void SetupBuyButton(UiButton& button) {
		StoreV2ProductsHelper::CustomizeBuyButton(button, *product);
		this->disposables.Add(button.clicked().Bind(this, [this] { OnBuyConfirmation().Forget(); }));
	}

	const Checkout::Product product;

private:
	static constexpr double Timeout = 10; // seconds

	Task<> OnBuyConfirmation() {
		// Stays set after a success, since the button can still be tapped until the popup closes.
		if (std::exchange(isBuying, true)) co_return;
		isBuying = co_await checkout->Buy(product, TimeSpan::FromSeconds(Timeout));
		if (isBuying) this->Close();
	}

	const std::shared_ptr<Checkout> checkout = this->resolver.template Create<Checkout>();
	bool isBuying = false;
};

} // namespace critters

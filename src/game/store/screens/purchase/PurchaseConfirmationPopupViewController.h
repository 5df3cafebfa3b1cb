#pragma once

#include "game/store/screens/purchase/BuyingPopupViewController.h"
#include "game/store/screens/purchase/PurchaseConfirmationPopupView.h"

namespace critters {

// Confirms the purchase of a product with a single reward, whose details are shown by an embedded controller.
template<class TView>
class PurchaseConfirmationPopupViewController final : public BuyingPopupViewController<TView> {
public:
	NAMED(PurchaseConfirmationPopupViewController);
	using Content = std::shared_ptr<AnimatedPopupViewController<typename TView::Details>>;

	PurchaseConfirmationPopupViewController(Checkout::Product product, Content content, ViewControllerContext& context)
		: BuyingPopupViewController<TView>(std::move(product), context),
		  contentViewController(this->Own(std::move(content))) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override {
		// The embedded controller closes on the same event as this popup, and its view is part of this one.
		co_await contentViewController->LoadWithView(this->view->contentView, cancellation, false);
		this->disposables.Add(this->view->onClose().Bind(this, [this] { this->Close(); }));
		this->SetupBuyButton(*this->view->confirmButton);
	}

	const Content contentViewController;
};

} // namespace critters

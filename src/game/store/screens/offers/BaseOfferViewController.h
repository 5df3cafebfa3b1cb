#pragma once

#include "game/critters/CharacterFactory.h"
#include "game/rules/AppDateTime.h"
#include "game/store/IStoreReader.h"
#include "game/store/screens/offers/BaseOfferView.h"
#include "game/store/screens/offers/IDateUpdateReceiver.h"
#include "game/store/screens/purchase/Checkout.h"
#include "game/store/screens/purchase/ProductCards.h"
#include "game/ui/controllers/CardFactory.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// Presents a product as an offer, on a page of the store or in a popup. It updates the price, the remaining purchases
// and the countdown. Derived classes show the rewards.
template<std::derived_from<OfferView> TView>
class BaseOfferViewController : public ViewController<TView>, public IDateUpdateReceiver {
public:
	const Checkout::Product& product() const { return product_; }

	void UpdateDate(DateTime now) override {
		if (!this->view) return;
		this->view->baseOfferView->UpdateTimer(now);
		if (!product_->IsExpired(now)) return;
		ShowAvailability(now);
		this->view->baseOfferView->UpdateRemainingPurchases({});
	}

protected:
	BaseOfferViewController(Checkout::Product product, ViewControllerContext& context)
		: ViewController<TView>(context), product_(std::move(product)) {}

	virtual Task<> LoadOffer(RewardCardLists rewards) = 0;

	// Uses the given background when the product has none of its own.
	void ShowOffer(std::shared_ptr<IAsyncSpriteProvider> background = nullptr) {
		const StoreProductData& data = product_->productData();
		if (data.backgroundImage.IsValid()) background = this->iconCacheProvider().GetIcon(data.backgroundImage);
		this->view->baseOfferView->Setup({.title = Localizer::Localize(data.customName),
											 .offerTagText = data.offerTagText,
											 .remainingText = RemainingText(),
											 .offerColor = data.offerColor,
											 .offerTagColor = data.offerTagColor,
											 .expirationDate = product_->expirationDate(),
											 .background = std::move(background)},
			AppDateTime::UtcNow());
	}

	// A single row does not scroll. Otherwise it would keep a drag that starts on it from scrolling the store's page.
	Task<> LoadCards(RewardCardLists rewards) {
		this->view->scrollRect->SetEnabled(rewards.size() > OfferView::CardsPerRow);
		return StoreV2ProductsHelper::LoadRewardCards(
			std::move(rewards), cardFactory, this->disposables, this->view->contentGridParent, this->disposeToken());
	}

private:
	static constexpr double ClaimTimeout = 10; // seconds

	Task<> OnLoadComplete(CancellationToken) final {
		UiButton& buyButton = *this->view->baseOfferView->buyButton;
		this->disposables.Add(storeCache.onPurchase().Bind(this, &BaseOfferViewController::OnPurchase));
		this->disposables.Add(buyButton.clicked().Bind(this, &BaseOfferViewController::OnBuyPressed));
		StoreV2ProductsHelper::CustomizeBuyButton(buyButton, *product_);
		co_await LoadOffer(StoreV2ProductsHelper::GetCardsList(*product_, characterFactory));
	}

	void OnBuyPressed() { checkout->Request(product_, TimeSpan::FromSeconds(ClaimTimeout)); }

	void OnPurchase(const Checkout::Product& bought) {
		if (bought != product_) return;
		ShowAvailability(AppDateTime::UtcNow());
		this->view->baseOfferView->UpdateRemainingPurchases(RemainingText());
	}

	void ShowAvailability(DateTime now) {
		BaseOfferView& offer = *this->view->baseOfferView;
		StoreV2ProductsHelper::CustomizeBuyButton(*offer.buyButton, *product_);
		offer.ShowPurchasedLayout(!product_->AvailableInStore(now));
	}

	std::string RemainingText() const {
		if (product_->purchaseLimit() <= 0) return {};
		const auto remaining = product_->purchaseLimit() - static_cast<std::int32_t>(product_->purchaseCount());
		return Localizer::Localize("remaining_purchases_label", remaining);
	}

	IStoreReader& storeCache = this->Inject();
	CharacterFactory& characterFactory = this->Inject();
	CardFactory& cardFactory = this->Inject();
	const std::shared_ptr<Checkout> checkout = this->resolver.template Create<Checkout>();
	const Checkout::Product product_;
};

} // namespace critters

/*
 * Draws a product cell and keeps it current while a claim countdown runs. SetCellData binds the
 * buttons and stores the arguments, and later changes come in through UpdatePresentationArgs. Both
 * end in LayoutCell, which has the derived class draw the rewards, clears the previous state and
 * then shows an offer or a covering notice. OnUpdate calls it again once the countdown has passed.
 */
#include "game/store/screens/list/StoreCellItemView.h"

#include "game/rules/AppDateTime.h"
#include "game/store/screens/purchase/ProductCards.h"
#include "game/ui/widgets/Visibility.h"

namespace critters {

namespace {
constexpr Color ClaimButtonColor{0.99f, 0.81f, 0.24f};
constexpr Color GemButtonColor{0.75f, 0.4f, 1};
constexpr Color CoinButtonColor{0.2f, 0.64f, 0.89f};
} // namespace

void StoreCellItemView::List(Members& m) {
	m("attachmentRoot", attachmentRoot)("frameImage", frameImage)("priceLabel", priceLabel)("coinImage", coinImage);
	m("gemImage", gemImage)("adsIcon", adsIcon)("buttonImage", buttonImage)("overlay", overlay);
	m("purchasedLabel", purchasedLabel)("timerLabel", timerLabel)("buyButton", buyButton);
	m("lockPanel", lockPanel)("pip", pip)("unlockButton", unlockButton);
}

void StoreCellItemView::SetCellData(
	ProductPresentationArgs args, std::function<void()> onBuy, std::function<void()> onUnlock) {
	// Old listeners go first, so a cell that is set up again does not also run its previous
	// callbacks.
	buyButton->RemoveAllListeners();
	buyButton->clicked().Bind(this, [this, onBuy = std::move(onBuy)] {
		// Availability is checked again at the press, because time has passed since the layout.
		// The handler reads productArgs, so it follows updates without being bound again.
		if (productArgs.product->AvailableInStore(AppDateTime::UtcNow())) onBuy();
	});
	unlockButton->RemoveAllListeners();
	unlockButton->AddListener(std::move(onUnlock));
	UpdatePresentationArgs(std::move(args));
}

void StoreCellItemView::UpdatePresentationArgs(ProductPresentationArgs newArgs) {
	productArgs = std::move(newArgs);
	LayoutCell();
}

void StoreCellItemView::LayoutCell() {
	LayoutRewards();
	// Must run before the Cover calls, since it switches off the notices and brings the button
	// back.
	ResetLayout();
	if (productArgs.isLocked) Cover(*lockPanel);

	const DateTime now = AppDateTime::UtcNow();
	if (productArgs.product->AvailableInStore(now))
		LayoutOffer(*productArgs.product, now);
	else
		Cover(*purchasedLabel);
	// Needs at least one reward; the first one colours the frame.
	frameImage->SetTint(productArgs.rewards.front().frameColor);
}

void StoreCellItemView::ResetLayout() {
	SwitchMany({overlay, purchasedLabel, lockPanel, &timerLabel->object(), pip, coinImage, gemImage, adsIcon}, false);
	buyButton->SetActive(true);
	// Stops the work in OnUpdate until LayoutOffer sets a new date.
	countingDownTo.reset();
}

// The first match wins: a product with a gem price whose next claim is in ten minutes shows the
// countdown, not the price. A product without a claim date fails that comparison and goes on to
// its price.
void StoreCellItemView::LayoutOffer(const StoreProductInstanceV2& product, DateTime now) {
	if (product.CanBeObtainedForFree(now)) {
		ShowPrice(Localizer::Localize("free"), Color::White, ClaimButtonColor, pip);
	} else if (product.CanBeObtainedByWatchingAds(now)) {
		ShowPrice(Format("({0}/{1})", product.GetAvailableAds(), product.maxAdsPurchasesPerInterval()), Color::White,
			ClaimButtonColor, adsIcon);
	} else if (product.nextClaimDate() > now) {
		countingDownTo = product.nextClaimDate();
		timerLabel->SetText(CountdownText(*countingDownTo - now));
		Cover(timerLabel->object());
	} else if (product.priceType() == ProductPriceType::HardCurrency) {
		ShowPrice(std::to_string(product.value()), Color::White, GemButtonColor, gemImage);
	} else if (product.priceType() == ProductPriceType::SoftCurrency) {
		ShowPrice(std::to_string(product.value()), CoinPriceColor, CoinButtonColor, coinImage);
	}
}

void StoreCellItemView::ShowPrice(
	const std::string& text, const Color& textColor, const Color& buttonColor, const Ref<Object>& mark) {
	priceLabel->SetText(text);
	priceLabel->SetTint(textColor);
	buttonImage->SetTint(buttonColor);
	mark->SetActive(true);
}

void StoreCellItemView::Cover(Object& notice) {
	notice.SetActive(true);
	overlay->SetActive(true);
	buyButton->SetActive(false);
}

void StoreCellItemView::OnUpdate() {
	if (!countingDownTo) return;
	const DateTime now = AppDateTime::UtcNow();
	// LayoutCell clears or replaces the date, so an expired countdown does not cause a layout in
	// each frame.
	if (*countingDownTo < now) return LayoutCell();
	if (ticker.Tick()) timerLabel->SetText(CountdownText(*countingDownTo - now));
}

} // namespace critters

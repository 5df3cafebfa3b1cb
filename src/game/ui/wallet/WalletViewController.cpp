/*
 * Connects the wallet view to the currencies' amounts. Loading creates a cell for each defined
 * currency and binds it to later changes; every amount passes through WithRefill, which adds the
 * limit and the next refill time. The visible cells are the union of a regular set and an
 * override, which Present computes anew after each change of either.
 */
#include "game/ui/wallet/WalletViewController.h"

#include "game/data/Economy.h"
#include "game/features/IUIStateReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/wallet/WalletView.h"
#include "game/wallet/IWalletReader.h"

namespace critters {

WalletViewController::WalletViewController(
	WalletType walletType, Set currenciesToPresent, ViewControllerContext& context)
	: ViewController(context), walletType(walletType), currenciesToPresent(std::move(currenciesToPresent)) {}

std::string WalletViewController::viewAddress() const {
	switch (walletType) {
	case WalletType::Horizontal: return "HorizontalWalletView";
	case WalletType::Overlay: return "OverlayWalletView";
	case WalletType::Centered: return "CenteredWalletView";
	// Standard and Vertical share this one.
	default: return "WalletView";
	}
}

Task<> WalletViewController::OnLoadComplete(CancellationToken) {
	// If the view is loaded again, bindings left from before would report each change twice.
	currencyBindings.Dispose();
	for (const ItemType currency : GetAllItemTypes()) {
		if (currency == ItemType::Undefined) continue;
		const std::int64_t amount = brokerReader.Get(currency);
		view->Setup(currency, iconCacheProvider().GetItemIcon(currency), WithRefill(currency, amount));
		currencyBindings.Add(walletReader.walletBinders().At(currency)->Bind(
			this, [this, currency](std::int64_t changed) { OnAmountChanged(currency, changed); }));
	}
	// New cells start as presented, so this hides the ones that are not selected.
	Present();
	co_return;
}

void WalletViewController::OnAmountChanged(ItemType currency, std::int64_t amount) {
	if (view) view->UpdateCurrencyAmount(currency, WithRefill(currency, amount));
}

WalletAmount WalletViewController::WithRefill(ItemType currency, std::int64_t amount) const {
	const std::int64_t cap = economy.GetFreeCurrencyLimit(currency);
	// Without a positive limit there is no refill time, and the cell does not count down.
	if (cap < 1) return {amount, cap};
	const TimeSpan rate = TimeSpan::FromSeconds(economy.GetFreeCurrencyRate(currency));
	// With a last claim at 10:00:00 and a rate of 600 seconds, the next unit is due at 10:10:00.
	return {amount, cap, brokerReader.GetLastClaimTime(currency) + rate};
}

void WalletViewController::ShowCurrencies(const Set& currencyTypes) {
	if (!view) return;
	currenciesToPresent = currencyTypes;
	// Also presents the new regular set.
	ClearCurrenciesOverride();
}

void WalletViewController::ShowCurrenciesOverride(const Set& currencyTypes) {
	if (!view) return;
	currenciesToPresentOverride = currencyTypes;
	Present();
}

void WalletViewController::ClearCurrenciesOverride() {
	currenciesToPresentOverride = {};
	if (view) Present();
}

void WalletViewController::Present() {
	// A copy, so that the regular set survives the override. Two regular currencies and an
	// override with one of them and a third show three cells; clearing the override leaves the
	// two.
	Set shown = currenciesToPresent;
	for (const ItemType currency : currenciesToPresentOverride) shown.Add(currency);
	view->PresentCurrencies(shown);
}

void WalletViewController::UpdateWalletCurrencies() { ShowCurrencies(uiStateReader.visibleCurrencies()); }

void WalletViewController::BindToUiCache() {
	// Not kept in currencyBindings, because OnLoadComplete empties those.
	disposables.Add(
		uiStateReader.gameplayVisibleCurrenciesChanged().Bind(this, &WalletViewController::UpdateWalletCurrencies));
}

void WalletViewController::DisableMotion() {
	if (view) view->DisableMotion();
}

// The view must be loaded. A currency without a cell gives zero.
Vector3 WalletViewController::CurrencyUIPosition(ItemType currencyType) const { return view->UIPosition(currencyType); }

} // namespace critters

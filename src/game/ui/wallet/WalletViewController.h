#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "game/wallet/PopupCurrencies.h"

namespace critters {

class Economy;
class IBrokerReader;
class IUIStateReader;
class IWalletReader;
class WalletView;
struct WalletAmount;

// Selects the template.
ENUM(WalletType, Standard, Horizontal, Vertical, Overlay, Centered);

// The wallet bar: shows a set of currencies and keeps their amounts up to date. The main view has one above everything;
// a few screens have small ones of their own.
class WalletViewController final : public ViewController<WalletView>, public IWalletUIPositionProvider {
public:
	using Set = PopupCurrencies::Set;

	WalletViewController(WalletType walletType, Set currenciesToPresent, ViewControllerContext& context);

	// Sets the regular currencies, and clears an override.
	void ShowCurrencies(const Set& currencyTypes);
	// Shows these currencies in addition to the regular ones.
	void ShowCurrenciesOverride(const Set& currencyTypes);
	void ClearCurrenciesOverride();
	// Shows the currencies that the UI state selects for gameplay. BindToUiCache does that on every change.
	void UpdateWalletCurrencies();
	void BindToUiCache();
	void DisableMotion();

	Vector3 CurrencyUIPosition(ItemType currencyType) const override;
	std::string viewAddress() const override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override { currencyBindings.Dispose(); }

	void OnAmountChanged(ItemType currency, std::int64_t amount);
	WalletAmount WithRefill(ItemType currency, std::int64_t amount) const;
	void Present();

	const Economy& economy = Inject();
	IWalletReader& walletReader = Inject();
	IBrokerReader& brokerReader = Inject();
	IUIStateReader& uiStateReader = Inject();
	const WalletType walletType;
	Set currenciesToPresent;
	Set currenciesToPresentOverride;
	Disposables currencyBindings;
};

} // namespace critters

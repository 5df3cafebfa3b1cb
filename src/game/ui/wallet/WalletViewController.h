#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "game/wallet/PopupCurrencies.h"

class Economy;
class IBrokerReader;
class IUIStateReader;
class IWalletReader;
class WalletView;
struct WalletAmount;

// Chooses the template.
ENUM(WalletType, Standard, Horizontal, Vertical, Overlay, Centered);

// Shows some of the player's currencies and follows their amounts. The shell has one above everything; a few screens
// have small ones of their own.
class WalletViewController final : public ViewController<WalletView>, public IWalletUIPositionProvider {
public:
	using Set = PopupCurrencies::Set;

	WalletViewController(WalletType walletType, Set currenciesToPresent, ViewControllerContext& context);

	// The regular set. It ends an override.
	void ShowCurrencies(const Set& currencyTypes);
	// Shown in addition to the regular set.
	void ShowCurrenciesOverride(const Set& currencyTypes);
	void ClearCurrenciesOverride();
	// Shows what the interface state wants seen during gameplay: now, or whenever that changes.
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

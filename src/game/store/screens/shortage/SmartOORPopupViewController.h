#pragma once

#include "game/store/screens/shortage/SmartPack.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/options/OptionsPopupView.h"

namespace critters {

class IBrokerReader;
class IStoreReader;
class StoreRepository;
class StoreService;

// For a player who is out of a resource (OOR). It offers store products that together contain the required amount, and
// buys them for gems with one button. If the store has none, it only tells what is missing.
class SmartOORPopupViewController final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	NAMED(SmartOORPopupViewController);
	SmartOORPopupViewController(ItemType itemType, std::int64_t requiredAmount, ViewControllerContext& context);

	// Raised when the products have been added to the wallet.
	IEventBinder<>& onPurchaseComplete() { return purchaseComplete; }
	// Raised when the player taps the close button or a product has expired, but not for the back key or a tap next to
	// the popup.
	IEventBinder<>& onPurchaseIncomplete() { return purchaseIncomplete; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return HardCurrencyOnly; }
	OptionsSelectionSetup GetOptions();
	SmartPack GetSmartPack() const;
	OptionsSelectionSetup GetSmartOptions(const SmartPack& smartPack);
	Object& MakeAttachment(std::int64_t totalAmount);
	void ExecutePurchase(const SmartPack& smartPack);
	void Decline();

	StoreRepository& storeRepository;
	IStoreReader& storeCache;
	IBrokerReader& broker;
	StoreService& storeService;
	const ItemType itemType;
	const std::int64_t requiredAmount;
	BindableEvent<> purchaseComplete;
	BindableEvent<> purchaseIncomplete;
};

} // namespace critters

#pragma once

#include "game/store/screens/shortage/SmartPack.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/options/OptionsPopupView.h"

class IBrokerReader;
class IStoreReader;
class StoreRepository;
class StoreService;

// For a player who is out of a resource (OOR): offers store products that together hold the whole amount needed, and
// buys them for gems with one button. When the store has none, it only says what is missing.
class SmartOORPopupViewController final : public AnimatedPopupViewController<OptionsPopupView> {
public:
	SmartOORPopupViewController(ItemType itemType, std::int64_t requiredAmount, ViewControllerContext& context);

	// The goods are in the wallet by then.
	IEventBinder<>& onPurchaseComplete() { return purchaseComplete; }
	// The close button was pressed, or a product has expired. The back key and a tap beside the popup raise nothing.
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

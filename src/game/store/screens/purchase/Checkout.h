#pragma once

#include "game/store/StoreProductInstanceV2.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class IBrokerReader;
class IPopup;
class IStoreReader;
class IToastFactory;
class LoadOverlayViewController;
class PopupFactory;
class RosterSizeExpansionHandler;
class StoreService;

// Validates purchases for the store's screens. StoreService restarts the game when a request is invalid, so this class
// first checks for a product that is gone, a full roster or an empty wallet, and explains the problem to the player.
class Checkout final : public Owned {
public:
	using Product = std::shared_ptr<StoreProductInstanceV2>;

	Checkout(StoreService& storeService, IStoreReader& storeCache, IBrokerReader& broker,
		RosterSizeExpansionHandler& rosterSizeExpansionHandler, PopupFactory& popupFactory, IToastFactory& toastFactory,
		LoadOverlayViewController& loadOverlay)
		: storeService(storeService),
		  storeCache(storeCache),
		  broker(broker),
		  rosterSizeExpansionHandler(rosterSizeExpansionHandler),
		  popupFactory(popupFactory),
		  toastFactory(toastFactory),
		  loadOverlay(loadOverlay) {}

	// Handles a tap on a product. Free products are claimed at once; for others, it opens and returns a confirmation
	// popup.
	std::shared_ptr<IPopup> Request(const Product& product, TimeSpan claimTimeout);
	// Validates the purchase and buys behind the load overlay. Failures are logged. Returns whether the product was
	// granted.
	Task<bool> Buy(Product product, TimeSpan timeout);
	// Buys without validation or overlay, and throws on failure. Returns false when the player closed the
	// advertisement early.
	Task<bool> Purchase(Product product);
	// Buys new products for a rotating section. A failure is logged and shown in a toast. The task ends shortly after
	// the purchase. The caller blocks input until then, so that a double tap does not pay twice.
	Task<> BuyRotation(StoreSection section);

	// Returns whether the product's critters fit into the roster, and offers an expansion when they do not.
	bool CheckRosterRoom(const StoreProductInstanceV2& product);
	bool CanAfford(const StoreProductInstanceV2& product) const;
	// Call it in a catch block. Logs "Failed to <what>" with the exception, and shows a toast.
	void ReportFailure(const std::string& what);

private:
	bool CheckWallet(const StoreProductInstanceV2& product);

	StoreService& storeService;
	IStoreReader& storeCache;
	IBrokerReader& broker;
	RosterSizeExpansionHandler& rosterSizeExpansionHandler;
	PopupFactory& popupFactory;
	IToastFactory& toastFactory;
	LoadOverlayViewController& loadOverlay;
};

} // namespace critters

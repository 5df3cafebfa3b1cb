#pragma once

#include "base/Owned.h"
#include "engine/tasks/Task.h"
#include "game/store/StoreProductInstanceV2.h"

class IBrokerReader;
class IPopup;
class IStoreReader;
class IToastFactory;
class LoadOverlayViewController;
class PopupFactory;
class RosterSizeExpansionHandler;
class StoreService;

// Stands between the store's screens and its service. The service restarts the game over a request that cannot be met,
// so whatever could be in the way is tested here first and explained to the player: a product that is gone, a full
// roster, an empty wallet.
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

	// What a tap on a product does. Gives the confirmation that it opens; what costs nothing is claimed without one.
	std::shared_ptr<IPopup> Request(const Product& product, TimeSpan claimTimeout);
	// Tests everything, then buys behind the load overlay. A failure is logged. True when the product was granted.
	Task<bool> Buy(Product product, TimeSpan timeout);
	// Buys without tests or overlay, and lets failures through. False after an advertisement that was cut short.
	Task<bool> Purchase(Product product);
	// Pays for new products of a rotating section. A failure is logged and told in a toast. It ends a moment after the
	// purchase: the caller blocks touches until then, so that a double tap does not pay twice.
	Task<> BuyRotation(StoreSection section);

	// When the product's critters do not fit, a larger roster is offered.
	bool CheckRosterRoom(const StoreProductInstanceV2& product);
	bool CanAfford(const StoreProductInstanceV2& product) const;
	// Inside a catch block: logs "Failed to <what>" with the cause, and tells the player.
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

// Free, or to be had for an advertisement.
inline bool CostsNothing(const StoreProductInstanceV2& product, DateTime now) {
	return product.CanBeObtainedForFree(now) || product.CanBeObtainedByWatchingAds(now);
}

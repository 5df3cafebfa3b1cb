#pragma once

#include "game/store/screens/tabbed/StorePopupViewV2.h"
#include "game/store/screens/tabbed/StoreTabState.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class IDateUpdateReceiver;
class PurchaseSuccessPopupViewController;
class StoreSectionV2ViewController;
class StoreV2TabViewController;

// Runs the tabbed store, which is used while the feature flag StoreV2Enabled is on. It assigns the products to tabs,
// fills each page with offers and sections, and opens the success popup after every purchase. The offers and sections
// do the selling.
class StorePopupViewControllerV2 final : public AnimatedPopupViewController<StorePopupViewV2> {
public:
	NAMED(StorePopupViewControllerV2);
	StorePopupViewControllerV2(StoreTabType selectedTab, ViewControllerContext& context);

	// If the tab has no content, selects the next one that has, continuing from the start after the last.
	void SelectTab(StoreTabType tab);

private:
	using Product = IStoreReader::Product;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// Returns false after a failure, which is logged.
	Task<bool> TryLoadContent();
	Task<> LoadTabController();
	Task<> LoadStoreTabs();
	Task<> LoadPage(StoreTabType tab);
	Task<> LoadOfferLayout(Product product, Ref<Object> page);
	template<class Offer>
	Task<bool> LoadOffer(std::shared_ptr<Offer> offer, Ref<Object> page);

	void FindFreeProducts();
	void RefreshBadge(StoreTabType tab);
	void OnPurchase(const Product& product);
	void OnTick();
	StoreTabState& StateOf(StoreTabType tab) { return tabStates.at(static_cast<std::size_t>(tab)); }

	IStoreReader& storeCache;
	const StoreTabType selectedTab; // the initial tab
	StoreTabType activeTab = StoreTabType::Undefined;
	StoreTabStates tabStates;
	std::vector<StoreTabType> shownTabs;
	std::shared_ptr<StoreV2TabViewController> tabViewController;
	std::vector<std::shared_ptr<StoreSectionV2ViewController>> sectionV2ViewControllers;
	std::vector<std::shared_ptr<IDateUpdateReceiver>> dateUpdateReceivers;
	std::weak_ptr<PurchaseSuccessPopupViewController> purchaseSuccess; // the success popup that was opened last
};

} // namespace critters

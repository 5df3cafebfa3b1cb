/*
 * Fills a popup with one page per tab that has content and keeps it current while it is open.
 * Loading maps the cached products to tabs, builds the tab bar and the pages, marks tabs with free
 * products, then selects the initial tab and starts listening to ticks. LoadTabController sets
 * shownTabs and each tabIndex, so it must finish before a page is loaded or a tab is selected.
 * Afterwards purchases refresh the badges, and ticks pass the time on to sections and offers.
 */
#include "game/store/screens/tabbed/StorePopupViewControllerV2.h"

#include "game/features/IUIStateReader.h"
#include "game/logging/AppLogger.h"
#include "game/store/screens/offers/CharacterPackOfferViewController.h"
#include "game/store/screens/offers/SimpleOfferViewController.h"
#include "game/store/screens/purchase/PurchaseSuccessPopupViewController.h"
#include "game/store/screens/tabbed/StoreSectionV2ViewController.h"
#include "game/store/screens/tabbed/StoreV2TabViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

using namespace StoreV2ProductsHelper;

StorePopupViewControllerV2::StorePopupViewControllerV2(StoreTabType selectedTab, ViewControllerContext& context)
	: AnimatedPopupViewController(context), storeCache(Inject()), selectedTab(selectedTab) {}

Task<> StorePopupViewControllerV2::OnLoadComplete(CancellationToken cancellation) {
	MapProductsToTabs(EvaluateValidProducts(storeCache.products(), resolver.Reference<IUIStateReader>()), tabStates);
	disposables.Add(storeCache.onPurchase().Bind(this, &StorePopupViewControllerV2::OnPurchase));
	view->loadingOverlay->SetActive(true);
	if (!co_await TryLoadContent()) co_return co_await CloseAsync(cancellation);

	FindFreeProducts();
	co_await NextFrame(cancellation);
	SelectTab(selectedTab);
	view->Show();
	// Bound last, when the lists that OnTick walks through are complete.
	disposables.Add(view->onTick().Bind(this, &StorePopupViewControllerV2::OnTick));
	view->loadingOverlay->SetActive(false);
}

Task<bool> StorePopupViewControllerV2::TryLoadContent() {
	try {
		co_await LoadTabController();
		co_await LoadStoreTabs();
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
		co_return false;
	}
	// Stands outside the try, so a cancellation found here leaves as an exception instead of being
	// logged and returned as false.
	disposeToken().ThrowIfCancelled();
	co_return true;
}

Task<> StorePopupViewControllerV2::LoadTabController() {
	std::vector<TabButtonData<StoreTabType>> tabData;
	for (std::size_t number = 0; number < tabStates.size(); ++number) {
		if (!tabStates[number].hasContent()) continue;
		const auto tab = static_cast<StoreTabType>(number);
		// The index counts only tabs with content: if just tabs 1 and 3 have some, they get pages
		// 0 and 1. Going through the numbers upwards also leaves shownTabs sorted, which the
		// search in SelectTab needs.
		tabStates[number].tabIndex = static_cast<int>(shownTabs.size());
		shownTabs.push_back(tab);
		tabData.push_back({tab, ToLocalizationKey(tab), ToIconAddress(tab)});
	}
	view->SetupTabs(shownTabs);
	tabViewController = Own(viewControllerFactory.Create<StoreV2TabViewController>(tabData));
	co_await tabViewController->LoadWithView(view->tabView, disposeToken(), true);
	disposables.Add(tabViewController->onTabSelected().Bind(this, &StorePopupViewControllerV2::SelectTab));
}

Task<> StorePopupViewControllerV2::LoadStoreTabs() {
	std::vector<AnyTask> pages;
	// Pages load side by side; only the parts within one page wait for each other.
	for (const StoreTabType tab : shownTabs) pages.push_back(LoadPage(tab));
	co_await WhenAll(std::move(pages));
}

// Loads the parts one after another to keep their order.
Task<> StorePopupViewControllerV2::LoadPage(StoreTabType tab) {
	const StoreTabState& state = StateOf(tab);
	const Ref<Object> page = &view->GetContentParent(state.tabIndex);
	for (const Product& product : OrderedProducts(state.products, storeCache)) co_await LoadOfferLayout(product, page);

	for (std::size_t number = 0; number < state.sectionProducts.size(); ++number) {
		if (state.sectionProducts[number].empty()) continue;
		disposeToken().ThrowIfCancelled();
		const auto section = viewControllerFactory.CreateStoreSectionV2(
			static_cast<StoreSection>(number), state.sectionProducts[number]);
		sectionV2ViewControllers.push_back(section);
		co_await LoadChild(section, page, disposeToken());
	}
}

template<class Offer>
Task<bool> StorePopupViewControllerV2::LoadOffer(std::shared_ptr<Offer> offer, Ref<Object> page) {
	// Offers of different types are kept under their common interface, so that OnTick can update
	// them all alike.
	dateUpdateReceivers.push_back(offer);
	return LoadChild(offer, page, disposeToken());
}

Task<> StorePopupViewControllerV2::LoadOfferLayout(Product product, Ref<Object> page) {
	switch (const OfferLayout layout = product->productData().layout) {
	case OfferLayout::Undefined:
		AppLogger::Exception(Exception("Single cell product layout not implemented yet"));
		break;
	case OfferLayout::Simple: co_await LoadOffer(viewControllerFactory.CreateSimpleOffer(product), page); break;
	case OfferLayout::CharacterPack:
		co_await LoadOffer(viewControllerFactory.CreateCharacterPackOffer(product), page);
		break;
	// The exception ends up in TryLoadContent, so an unknown layout closes the whole store rather
	// than leaving a gap in the page.
	default: throw ArgumentException("Layout: " + NameOf(layout) + " is out of range");
	}
}

void StorePopupViewControllerV2::SelectTab(StoreTabType tab) {
	if (shownTabs.empty()) return;
	// Finds the first shown tab that is not before the requested one. With tabs 1, 3 and 5 shown,
	// a request for 2 selects 3, and a request for 6 wraps around to 1.
	const auto next = std::ranges::lower_bound(shownTabs, tab);
	tab = next != shownTabs.end() ? *next : shownTabs.front();
	// Stores the new tab before telling the tab bar, so a nested call for the same tab returns
	// here. Selecting the current tab again does nothing.
	if (std::exchange(activeTab, tab) == tab) return;
	tabViewController->SelectTab(tab);
	view->MoveToPage(StateOf(tab).tabIndex);
}

void StorePopupViewControllerV2::FindFreeProducts() {
	for (const StoreTabType tab : shownTabs) {
		// Starts with every product of the tab as a candidate; RefreshBadge then drops those that
		// are not free.
		StateOf(tab).freeProducts = StateOf(tab).allProducts;
		RefreshBadge(tab);
	}
}

// While the store is open, badges are only removed, never added.
void StorePopupViewControllerV2::RefreshBadge(StoreTabType tab) {
	const DateTime now = AppDateTime::UtcNow();
	StoreTabState::Ids& freeProducts = StateOf(tab).freeProducts;
	// Empties the set and puts back only the ids that are still available and free. An id dropped
	// once is not looked at again.
	for (const std::string& id : std::exchange(freeProducts, {})) {
		const Product product = storeCache.GetProductInstance(id);
		if (product->AvailableInStore(now) && product->CostsNothing(now)) freeProducts.Add(id);
	}
	view->tabView->SwitchTabNotifications(tab, !freeProducts.empty());
}

void StorePopupViewControllerV2::OnPurchase(const Product& product) {
	// Products that are bought together, for example to cover missing coins, share one success popup.
	if (const auto shown = purchaseSuccess.lock(); shown && !shown->closed())
		shown->AddProduct(product);
	else
		purchaseSuccess = std::dynamic_pointer_cast<PurchaseSuccessPopupViewController>(
			popupFactory.CreatePurchaseSuccess(product));
	for (const StoreTabType tab : shownTabs) RefreshBadge(tab);
}

void StorePopupViewControllerV2::OnTick() {
	const DateTime now = AppDateTime::UtcNow();
	for (const auto& section : sectionV2ViewControllers) section->UpdateTimer(now);
	for (const auto& offer : dateUpdateReceivers) offer->UpdateDate(now);
}

} // namespace critters

#pragma once

#include "game/shell/menu/MenuPopups.h"
#include "game/store/screens/list/StoreView.h"
#include "game/store/screens/purchase/Checkout.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/PopupArguments.h"

namespace critters {

class RewardPresenter;
class StoreRepository;

// Runs the list store, which is used while the feature flag StoreV2Enabled is off. It selects the sections, provides
// the data of their products, and handles the events of cells and sections. Off as shipped.
class StorePopupViewController final : public AnimatedPopupViewController<StoreView>, public IStoreSectionPopup {
public:
	NAMED(StorePopupViewController);
	StorePopupViewController(TargetSection targetSection, ViewControllerContext& context);

	void ShowStoreTab(TargetSection section) override;
	void ReloadSections();

private:
	using Cell = Ref<StoreCellItemView>;
	using Product = Checkout::Product;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> SetupStoreSections();
	bool IsShown(StoreSection section) const;
	void AddSection(StoreSection section);
	void AddDungeonWallet(StoreSectionView& sectionView);
	StoreSectionView::Products GetProductsPresentationFromSection(StoreSection section);
	ProductPresentationArgs GenerateProductPresentationArgs(const Product& product, std::int32_t index);

	void PressedBuy(Cell cell);
	void AskToBuy(const Product& product, const Cell& cell);
	bool ValidatePurchase(const StoreProductInstanceV2& product);
	Task<> ExecutePurchaseAsync(Product product, Cell cell);
	void PressedUnlock(Cell cell);
	void RefreshProductView(const Cell& cell);
	void ScheduleProductRefresh(Cell cell);
	Task<> ProductRefreshTask(Cell cell);

	void PressedRefresh(StoreSection section);
	void OnSectionExpired(StoreSection section);
	// Shows the loading indicator meanwhile, and then replaces the section's cells.
	Task<> RotateSection(StoreSection section, bool isPaid);
	// Updates an outdated section, which is free. A failure is logged and shown in a toast.
	Task<> CheckRotation(StoreSection section);
	void ShowToast(const std::string& key);

	StoreService& storeService;
	StoreRepository& storeRepository;
	const std::shared_ptr<Checkout> checkout;
	const std::shared_ptr<RewardPresenter> rewardPresenter;
	TargetSection targetSection;
	bool storeSetup = false;
	std::set<StoreSection> rotatingNow;
	Disposables reloadDisposables; // bindings that end when the sections are reloaded
};

} // namespace critters

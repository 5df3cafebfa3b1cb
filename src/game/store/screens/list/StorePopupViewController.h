#pragma once

#include "game/shell/menu/MenuPopups.h"
#include "game/store/screens/list/StoreView.h"
#include "game/store/screens/purchase/Checkout.h"
#include "game/ui/popups/AnimatedPopupViewController.h"
#include "game/ui/popups/PopupArguments.h"

class RewardPresenter;
class StoreRepository;

// The store as one list of sections, shown while the feature flag StoreV2Enabled is off. It decides which sections
// there are, describes their products to the views, and carries out what a cell or a section asks for.
class StorePopupViewController final : public AnimatedPopupViewController<StoreView>, public IStoreSectionPopup {
public:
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
	// Under the loading indicator; the section's cells are replaced afterwards.
	Task<> RotateSection(StoreSection section, bool isPaid);
	// Brings an outdated section up to date, which costs nothing. A failure is logged and told in a toast.
	Task<> CheckRotation(StoreSection section);
	void ShowToast(const std::string& key);

	StoreService& storeService;
	StoreRepository& storeRepository;
	const std::shared_ptr<Checkout> checkout;
	const std::shared_ptr<RewardPresenter> rewardPresenter;
	TargetSection targetSection;
	bool storeSetup = false;
	std::set<StoreSection> rotatingNow;
	Disposables reloadDisposables; // what goes with the sections
};

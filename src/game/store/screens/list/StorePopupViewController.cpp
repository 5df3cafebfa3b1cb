/*
 * Runs the list store popup, from the first rotation check to purchases, slot unlocks and section
 * rotations. OnLoadComplete checks the rotating sections before SetupStoreSections creates the
 * cells. Cells and sections report back through the callbacks from AddSection, and after a success
 * the cell or section concerned is redrawn from fresh presentation arguments. Much of this resumes
 * after an await or a popup, when the view may be closed or the cell replaced, which is why view,
 * cell and disposed() are tested again.
 */
#include "game/store/screens/list/StorePopupViewController.h"

#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/IUIStateReader.h"
#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerReader.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/IToastFactory.h"
#include "game/rules/MenuTabType.h"
#include "game/store/StoreRepository.h"
#include "game/store/StoreService.h"
#include "game/store/screens/list/RewardPresenter.h"
#include "game/store/screens/purchase/PurchaseQuestion.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/wallet/WalletViewController.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {

using enum StoreSection;

// Sections are added to the view in this order. Coin and Gem must stay at the end, because
// ShowStoreTab reaches them by scrolling to the end.
constexpr StoreSection SectionOrder[] = {
	SpecialBundle, Charm, RotatingEquipments, RotatingCharacters, RotatingConsumables, Dungeon, Coin, Gem};
constexpr StoreSection RotatingSections[] = {RotatingEquipments, RotatingCharacters, RotatingConsumables};

// The currency of the price, if any, and the items that the product contains.
PopupCurrencies::Set CurrenciesOf(const StoreProductInstanceV2& product, ProductPriceType paidWith) {
	PopupCurrencies::Set currencies;
	// Other price types add no currency of their own, so the set then holds only the items in the
	// product.
	if (paidWith == ProductPriceType::SoftCurrency || paidWith == ProductPriceType::HardCurrency)
		currencies.Add(ToCurrencyType(paidWith));
	for (const auto& reward : product.content()->list()) {
		if (reward->rewardType == RewardType::Item) currencies.Add(reward->ParseAsItemType());
	}
	return currencies;
}

// A price in neither coins nor gems keeps the neutral style and gets no amount icon.
OptionButton BuyButton(const StoreProductInstanceV2& product) {
	OptionButton button{.buttonStyle = UIButtonStyle::Neutral,
		.amountColor = Color::White,
		.withAmount = true,
		.amount = product.value(),
		.closePopupOnValidationFail = true};
	if (product.priceType() == ProductPriceType::SoftCurrency) {
		button.buttonStyle = UIButtonStyle::Coins;
		button.amountIcon = UIButtonIcon::Coin;
	} else if (product.priceType() == ProductPriceType::HardCurrency) {
		button.buttonStyle = UIButtonStyle::Gems;
		button.amountIcon = UIButtonIcon::Gem;
	}
	return button;
}

Object& CopyPictureOf(const StoreCellItemView& cell) {
	// The popup gets a copy, so the cell keeps its own picture and its frame setting.
	Object& picture = cell.attachmentRoot->object().Copy();
	picture.Find<StoreConfirmationAttachment>()->ShowFrame(true);
	picture.transform().rectangle()->SetPivot({0.5f, 0.5f});
	return picture;
}

} // namespace

StorePopupViewController::StorePopupViewController(TargetSection targetSection, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  storeService(Inject()),
	  storeRepository(Inject()),
	  checkout(resolver.Create<Checkout>()),
	  rewardPresenter(resolver.Create<RewardPresenter>()),
	  targetSection(targetSection) {
	// The reload disposables belong to the controller's own, yet ReloadSections can still dispose
	// of them separately.
	disposables.AddPart(reloadDisposables);
}

Task<> StorePopupViewController::OnLoadComplete(CancellationToken) {
	view->ShowLoading();
	std::vector<AnyTask> checks;
	// The checks are all started before the first wait. CheckRotation reports its exceptions
	// itself, so a failed check does not keep the store from being built.
	for (const StoreSection section : RotatingSections) checks.push_back(CheckRotation(section));
	co_await WhenAll(std::move(checks));
	disposeToken().ThrowIfCancelled();
	// A ReloadSections that finished during the checks has already built the sections, and they
	// must not be built twice.
	if (!storeSetup) co_await SetupStoreSections();
}

void StorePopupViewController::ShowStoreTab(TargetSection section) {
	// The target is stored even without a view, because SetupStoreSections scrolls to it once the
	// cells exist.
	targetSection = section;
	if (!view) return;
	const bool isCurrency = section == TargetSection::Coins || section == TargetSection::Gems;
	isCurrency ? view->ScrollToEnd() : view->ScrollToStartingSection();
}

void StorePopupViewController::ReloadSections() {
	// Wallets created for the old sections are disposed of before the views that hold them are
	// cleared.
	reloadDisposables.Dispose();
	view->ClearSections();
	SetupStoreSections().Forget();
}

Task<> StorePopupViewController::SetupStoreSections() {
	// Runs on each way out, including a cancelled wait, when the view may already be gone.
	const ScopeExit hideLoading([this] {
		if (view) view->HideLoading();
	});
	view->SwitchScroll(false);
	// Creating the cells takes one long frame, which would interrupt the opening animation.
	co_await WaitUntil([this] { return view && view->isOpen(); }, disposeToken());
	for (const StoreSection section : SectionOrder) {
		if (IsShown(section)) AddSection(section);
	}
	// The scroll to the target waits for the next frame, after all sections have been added.
	co_await NextFrame(disposeToken());
	view->SwitchScroll(true);
	ShowStoreTab(targetSection);
	storeSetup = true;
}

// Three sections depend on an unlocked menu tab, and Dungeon also on a feature flag. The others
// are always shown.
bool StorePopupViewController::IsShown(StoreSection section) const {
	const auto isUnlocked = [this](MenuTabType tab) {
		return resolver.Reference<IUIStateReader>().GetAvailabilityBinder(tab).value();
	};
	switch (section) {
	case RotatingEquipments: return isUnlocked(MenuTabType::Roster);
	case RotatingConsumables: return isUnlocked(MenuTabType::Train);
	case Dungeon: return isUnlocked(MenuTabType::Dungeon) && remoteConfig.featureFlags().improvedCollectionFtue;
	default: return true;
	}
}

void StorePopupViewController::AddSection(StoreSection section) {
	// Binds a method to this controller, so that a section gets a plain function that takes only a
	// cell or a section.
	const auto call = [this](auto member) { return WhileAlive(this, std::bind_front(member, this)); };
	const StoreSectionCallbacks callbacks{.onBuy = call(&StorePopupViewController::PressedBuy),
		.onUnlock = call(&StorePopupViewController::PressedUnlock),
		.scheduleRefresh = call(&StorePopupViewController::ScheduleProductRefresh),
		.onRefresh = call(&StorePopupViewController::PressedRefresh),
		.onExpired = call(&StorePopupViewController::OnSectionExpired)};
	const auto sectionView = view->SetupSection(
		section, GetProductsPresentationFromSection(section), callbacks, storeRepository.storeForcedRotationCost);
	if (!sectionView) return;
	// The count is 0 or 1 and serves as a membership test: only rotating sections get a countdown
	// here.
	if (std::ranges::count(RotatingSections, section))
		sectionView->SetFinishTime(storeService.GetNextRotationTime(section));
	if (section == Dungeon) AddDungeonWallet(*sectionView);
}

void StorePopupViewController::AddDungeonWallet(StoreSectionView& sectionView) {
	sectionView.walletParent->SetActive(true);
	const auto wallet = viewControllerFactory.CreateWallet(
		{ItemType::DungeonTicket1, ItemType::DungeonTicket2, ItemType::DungeonTicket3}, WalletType::Centered);
	// Registered for disposal with the sections, so a reload does not leave the old wallet behind.
	reloadDisposables.Add(wallet);
	wallet->Load(sectionView.walletParent, disposeToken()).Forget();
}

StoreSectionView::Products StorePopupViewController::GetProductsPresentationFromSection(StoreSection section) {
	StoreSectionView::Products products;
	// The index follows the order in which the service returns the products and also serves as the
	// slot number, so skipping or sorting products here would shift the locks.
	for (std::int32_t index = 0;
		const Product& product : storeService.GetSectionOrderedAvailableProducts(section, section == SpecialBundle))
		products.push_back(GenerateProductPresentationArgs(product, index++));
	return products;
}

ProductPresentationArgs StorePopupViewController::GenerateProductPresentationArgs(
	const Product& product, std::int32_t index) {
	ProductPresentationArgs args{product, index, !storeService.IsSlotUnlocked(product->section(), index), {}};
	for (const auto& reward : product->content()->list())
		args.rewards.push_back(rewardPresenter->GetRewardArgs(reward, iconCacheProvider()));
	return args;
}

void StorePopupViewController::PressedBuy(Cell cell) {
	// A copy of the pointer, since the purchase may outlast the cell and its arguments.
	const Product product = cell->presentationArgs().product;
	if (!checkout->CheckRosterRoom(*product)) return;
	const auto claimDate = product->nextClaimDate();
	// A claim date that has been reached starts the purchase without a question. A product with no
	// claim date, or one still to come, goes through the confirmation popup.
	if (claimDate && *claimDate <= AppDateTime::UtcNow())
		ExecutePurchaseAsync(product, cell).Forget();
	else
		AskToBuy(product, cell);
}

void StorePopupViewController::AskToBuy(const Product& product, const Cell& cell) {
	OptionButton buy = BuyButton(*product);
	buy.validation = [this, life = life(), product] {
		// The hold must be tested before disposed(), because the controller may no longer exist
		// when the popup asks. In that case the answer is false and no purchase starts.
		const OwnerHold hold(life);
		return hold && !disposed() && ValidatePurchase(*product);
	};
	buy.onValidationSuccess = WhileAlive(this, [this, product, cell] { ExecutePurchaseAsync(product, cell).Forget(); });
	OptionsSelectionSetup question = PurchaseQuestion(buy, CurrenciesOf(*product, product->priceType()));
	question.attachment = &CopyPictureOf(*cell);
	popupFactory.CreateOptionsPopup(question, PopupShowBehavior::None);
}

// Runs when the purchase is confirmed, not when the popup opens. The first failed check decides
// the message: a product that has left the store and is also too expensive only gets the first
// toast.
bool StorePopupViewController::ValidatePurchase(const StoreProductInstanceV2& product) {
	if (!product.AvailableInStore(AppDateTime::UtcNow())) {
		ShowToast("store_error_purchase_toast");
		return false;
	}
	if (!checkout->CanAfford(product)) {
		ShowToast("store_no_money_toast");
		return false;
	}
	// The battle continues behind the store, so the roster may have filled up since the popup opened.
	return checkout->CheckRosterRoom(product);
}

// Product and cell are taken by value because the coroutine outlives the call, and references to
// the caller's variables would not.
Task<> StorePopupViewController::ExecutePurchaseAsync(Product product, Cell cell) {
	try {
		// A purchase that returns false ends here, with neither a success toast nor a redraw.
		if (!co_await checkout->Purchase(product)) co_return;
		ShowToast("store_purchase_successful_toast");
		RefreshProductView(cell);
	} catch (const std::exception&) {
		checkout->ReportFailure("purchase product " + product->productId());
	}
}

void StorePopupViewController::PressedUnlock(Cell cell) {
	const ProductPresentationArgs& args = cell->presentationArgs();
	OptionButton unlock = UnlockSlotButton(storeRepository.storeSlotUnlockCost);
	const StoreSection section = args.product->section();
	// The validation performs the unlock itself, so the success callback only has to update the
	// display. It captures copies of section and index, not args, which refers into a cell that
	// may be replaced while the popup is open.
	unlock.validation = [&service = storeService, section, index = args.index] {
		return service.UnlockSlot(section, index);
	};
	unlock.onValidationSuccess = WhileAlive(this, [this, cell, section] {
		// If the cell no longer exists, the section has been rotated, and its new cells must show the unlocked slot.
		if (cell)
			RefreshProductView(cell);
		else if (view && !disposed())
			view->GetSectionView(section)->RefreshSection(GetProductsPresentationFromSection(section));
	});
	unlock.onValidationFail = WhileAlive(this, [this] { ShowToast("store_no_money_toast"); });
	unlock.closePopupOnValidationFail = true;
	popupFactory.CreateOptionsPopup(
		PurchaseQuestion(unlock, CurrenciesOf(*args.product, ProductPriceType::HardCurrency)), PopupShowBehavior::None);
}

void StorePopupViewController::RefreshProductView(const Cell& cell) {
	if (!cell || disposed()) return;
	const ProductPresentationArgs& shown = cell->presentationArgs();
	// The new arguments are complete before the cell replaces its own, so reading through the
	// reference is fine here. Product and index stay the same, while the lock and the rewards are
	// determined again.
	cell->UpdatePresentationArgs(GenerateProductPresentationArgs(shown.product, shown.index));
}

void StorePopupViewController::ScheduleProductRefresh(Cell cell) { ProductRefreshTask(cell).Forget(); }

// The task belongs to its cell. If the cell is replaced, the task ends without effect.
Task<> StorePopupViewController::ProductRefreshTask(Cell cell) {
	const Product product = cell->presentationArgs().product;
	// Needs a product with a claim date. The extra second puts the refresh past that date: a claim
	// at 12:00:00 is redrawn at 12:00:01.
	const DateTime time = product->nextClaimDate()->AddSeconds(1);
	AppLogger::Debug(
		Format("Product {0} will refresh in {1}", product->productId(), (time - AppDateTime::UtcNow()).totalSeconds()));
	co_await AppDateTime::Until(time, disposeToken());
	RefreshProductView(cell);
}

void StorePopupViewController::PressedRefresh(StoreSection section) {
	// Only a rotation before its time costs gems. An outdated section is rotated for free, without
	// a look at the balance.
	const bool isPaid = !storeService.SectionIsOutdated(section);
	if (isPaid &&
		!resolver.Reference<IBrokerReader>().Has(ItemType::HardCurrency, storeRepository.storeForcedRotationCost))
		return ShowToast("store_no_money_toast");
	RotateSection(section, isPaid).Forget();
}

void StorePopupViewController::OnSectionExpired(StoreSection section) {
	if (disposed()) return;
	// An outdated section gets its free rotation, and RotateSection then updates the view itself.
	if (storeService.SectionIsOutdated(section)) return RotateSection(section, false).Forget();
	// The section has been updated elsewhere, or the expired product does not rotate.
	const auto finishTime = storeService.GetNextRotationTime(section);
	const auto sectionView = view->GetSectionView(section);
	sectionView->RefreshSection(GetProductsPresentationFromSection(section));
	// A finish time that is missing or already past clears the countdown instead of starting it
	// again.
	sectionView->SetFinishTime(finishTime > AppDateTime::UtcNow() ? finishTime : std::nullopt);
}

Task<> StorePopupViewController::RotateSection(StoreSection section, bool isPaid) {
	// The insert fails if this section is already rotating, so a second press or an expiry in the
	// meantime neither pays nor loads again.
	if (!rotatingNow.insert(section).second) co_return;
	view->ShowLoading();
	const ScopeExit finish([this, section] {
		rotatingNow.erase(section);
		// Sections can rotate at the same time. If two are running, the first to finish leaves one
		// in the set, and the loading display stays until the second is done.
		if (view && rotatingNow.empty()) view->HideLoading();
	});
	Task<> rotation = isPaid ? checkout->BuyRotation(section) : CheckRotation(section);
	co_await rotation;
	disposeToken().ThrowIfCancelled();

	const auto sectionView = view->GetSectionView(section);
	// CheckRotation reports a failure instead of passing it on, so a section that is still
	// outdated is the sign that nothing was rotated. Its old cells then stay.
	if (!sectionView || storeService.SectionIsOutdated(section)) co_return;
	sectionView->RefreshSection(GetProductsPresentationFromSection(section));
	sectionView->SetFinishTime(storeService.GetNextRotationTime(section));
}

Task<> StorePopupViewController::CheckRotation(StoreSection section) {
	try {
		co_await storeService.CheckStoreRotation(section, disposeToken());
	} catch (const std::exception&) {
		checkout->ReportFailure(Format("refresh store section {0}", section));
	}
}

void StorePopupViewController::ShowToast(const std::string& key) {
	resolver.Reference<IToastFactory>().ShowToast(key, ToastLayer::Popup);
}

} // namespace critters

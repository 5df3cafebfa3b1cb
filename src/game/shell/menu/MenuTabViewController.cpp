/*
 * Keeps at most one tab popup presented and the tab selection in step with it. A tap enters
 * through SelectTab(), which leads to OpenTabPopup() or CloseTabPopup(); OpenShop() joins the same
 * path at SwitchTo(). SwitchTo() closes the popup of another tab first, then Present() records the
 * new one and listens for its close. The popup pointer and its tab type change together, and the
 * close path relies on both.
 */
#include "game/shell/menu/MenuTabViewController.h"

#include "game/analytics/BenchmarkManager.h"
#include "game/campaign/AreasManager.h"
#include "game/features/FeatureUnlockRepository.h"
#include "game/features/IUIStateReader.h"
#include "game/rules/IToastFactory.h"
#include "game/shell/menu/MenuPopups.h"
#include "game/shell/menu/MenuTabBadges.h"
#include "game/shell/menu/StageName.h"
#include "game/ui/controllers/ICharacterSelectionHandler.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "velmora/engine/scene/Templates.h"

namespace critters {

namespace {

constexpr AreaIndex ShopUnlockStage{0, 0, 5}; // when SilentShopUnlockTutorialController unlocks it

// Used when another screen opens the store.
constexpr PopupPresentationArgs StorePresentation{.showBehavior = PopupShowBehavior::HideAll,
	.backgroundType = PopupBackgroundType::Hidden,
	.closeOnEscape = true,
	.showMenuBar = true};

FeatureType FeatureOf(MenuTabType tab) {
	switch (tab) {
	case MenuTabType::Dex: return FeatureType::CritterDex;
	case MenuTabType::Map: return FeatureType::Map;
	case MenuTabType::Breed: return FeatureType::Breeding;
	case MenuTabType::Roster: return FeatureType::Gears;
	case MenuTabType::Train: return FeatureType::Training;
	case MenuTabType::Dungeon: return FeatureType::Dungeons;
	// Shop ends up here too; SelectDisabledTab() handles it with ShopUnlockStage.
	default: return FeatureType::Undefined;
	}
}

} // namespace

MenuTabViewController::MenuTabViewController(std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler,
	const std::vector<TabButtonData<MenuTabType>>& tabs, ViewControllerContext& context)
	: BaseTabViewController(tabs, context), characterSelectionHandler(std::move(characterSelectionHandler)) {}

Task<> MenuTabViewController::OnLoadComplete(CancellationToken cancellation) {
	// Parses the largest template behind a tab now, while the loading screen is shown, so that its first opening does
	// not stall.
	Templates::Get("RosterPopupView");
	co_await BaseTabViewController::OnLoadComplete(cancellation);
	popupFactory.AssignMainMenuProvider(SharedFrom(this));
	selectedTab().Set(MenuTabType::Undefined);
	for (const MenuTabType tab : tabs()) BindAvailability(tab, uiStateCache.GetAvailabilityBinder(tab));
	BindAvailability(MenuTabType::Train, uiStateCache.crittersRemovalEnabled());
	Own(resolver.Create<MenuTabBadges>(view))->Bind();
	disposables.Add(popupFactory.popupStack()->onTopPopupChanged().Bind(this, &MenuTabViewController::RaiseOpenTab));
}

void MenuTabViewController::OnDispose() {
	// Null until the first popup has been presented.
	if (closeBinding) closeBinding->Dispose();
	if (const auto popup = std::exchange(presentedPopup_, nullptr)) popup->Dispose();
}

void MenuTabViewController::BindAvailability(MenuTabType tab, IEventBinder<bool>& availability) {
	disposables.Add(availability.BindAndInvoke([button = view->FindButton(tab)](bool isAvailable) {
		if (button) button->SetAvailability(isAvailable);
	}));
}

void MenuTabViewController::SelectTab(MenuTabType tab) {
	// The second tap of a double tap must not undo what the first one did.
	if (tab == latestTabType && IsLatestPopupMoving()) return;
	// Read before the base class changes the selection, since afterwards a second tap on the open
	// tab would look like a first one.
	const MenuTabType previous = selectedTab().value();
	BaseTabViewController::SelectTab(tab);
	if (tab == MenuTabType::Undefined) return;
	if (tab == previous)
		CloseTabPopup(tab);
	else
		OpenTabPopup(tab);
}

bool MenuTabViewController::IsLatestPopupMoving() const {
	const auto popup = latestPopup.lock();
	// An expired or dismissed popup no longer blocks taps. One that is closed but not yet
	// dismissed still counts as moving.
	return popup && !popup->dismissed() && (popup->closed() || !popup->isOpen());
}

void MenuTabViewController::SelectDisabledTab(MenuTabType tab) {
	const auto feature = featureUnlockRepository.Find(FeatureOf(tab));
	// A locked tab without a feature entry shows no toast, except Shop, whose stage is a constant
	// here.
	if (!feature && tab != MenuTabType::Shop) return;
	const AreaIndex stage = feature ? feature->unlockAreaIndex : ShopUnlockStage;
	// The popup of an open tab covers the gameplay layer.
	const ToastLayer layer = presentedPopup_ ? ToastLayer::Popup : ToastLayer::Gameplay;
	toastFactory.ShowToast("reach_level_toast", layer, {StageName(areasManager, stage)});
}

void MenuTabViewController::OpenTabPopup(MenuTabType tab) {
	if (SwitchTo(tab)) Present(tab, popupFactory.CreateMenuPopup(tab, characterSelectionHandler->selectedCharacter()));
}

void MenuTabViewController::OpenShop(TargetSection targetSection) {
	if (SwitchTo(MenuTabType::Shop))
		return Present(MenuTabType::Shop, popupFactory.CreateStorePopup(StorePresentation, targetSection));
	// Reached only when the store is already open: it is kept and scrolled to the section, unless
	// none was asked for.
	auto* store = dynamic_cast<IStoreSectionPopup*>(presentedPopup_.get());
	if (store && targetSection != TargetSection::Undefined) store->ShowStoreTab(targetSection);
}

bool MenuTabViewController::SwitchTo(MenuTabType tab) {
	ClosePresentedPopupIfNot(tab);
	// Needed again after the close above, because CloseTabPopup() resets the selection to
	// Undefined. With Dex open, a tap on Map selects Map, closes Dex, which clears the selection,
	// and selects Map here. The qualified call bypasses the override, which would open or close a
	// popup.
	BaseTabViewController::SelectTab(tab);
	return !presentedPopup_;
}

void MenuTabViewController::Present(MenuTabType tab, std::shared_ptr<IPopup> popup) {
	benchmarkManager.SetMenuTab(NameOf(tab));
	if (const auto button = view->FindButton(tab)) button->ShowCloseLayout();
	// Closing from inside the popup takes the same path as a second tap on the tab.
	closeBinding = popup->onCloseTriggered().Bind(this, [this, tab] { CloseTabPopup(tab); });
	// The weak pointer is kept after the close so that IsLatestPopupMoving() can still watch the
	// popup's closing phase.
	latestPopup = presentedPopup_ = std::move(popup);
	latestTabType = presentedTabType = tab;
	RaiseOpenTab();
}

void MenuTabViewController::CloseTabPopup(MenuTabType tab) {
	if (!presentedPopup_ || tab != presentedTabType) return;
	// The state is cleared and the binding dropped before Close(), so a close signal sent during
	// that call cannot run this method a second time.
	presentedTabType = MenuTabType::Undefined;
	closeBinding->Dispose();
	std::exchange(presentedPopup_, nullptr)->Close();
	benchmarkManager.ReturnToGameplay();
	if (const auto button = view->FindButton(tab)) button->HideCloseLayout();
	BaseTabViewController::SelectTab(MenuTabType::Undefined);
}

void MenuTabViewController::ClosePresentedPopupIfNot(MenuTabType tab) {
	// With no tab open this passes Undefined, and CloseTabPopup() returns at its null check.
	if (tab != presentedTabType) CloseTabPopup(presentedTabType);
}

void MenuTabViewController::RaiseOpenTab() {
	// Another popup on top of the tab's own one lowers the tab again, so that it does not stick
	// out over that popup.
	if (view) view->SetOpenTabRaised(presentedPopup_ && popupFactory.popupStack()->topPopup() == presentedPopup_);
}

std::optional<Vector3> MenuTabViewController::GetMenuTabPosition(MenuTabType tab) const {
	const Ref<TabButton> button = view ? view->FindButton(tab) : nullptr;
	if (!button) return std::nullopt;
	return button->object().transform().worldPosition();
}

} // namespace critters

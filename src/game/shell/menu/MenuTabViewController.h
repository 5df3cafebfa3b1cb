#pragma once

#include "game/shell/menu/MenuTabView.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "game/ui/tabs/BaseTabViewController.h"

class AreasManager;
class BenchmarkManager;
class FeatureUnlockRepository;
class ICharacterSelectionHandler;
class IToastFactory;
class IUIStateReader;

// The menu bar of the campaign. Each tab opens the popup of a feature and, pressed again, closes it; a locked one says
// which stage opens it. The store is opened through this bar from anywhere in the game.
class MenuTabViewController final : public BaseTabViewController<MenuTabView, MenuTabType>,
									public IMenuTabUIPositionProvider {
public:
	MenuTabViewController(std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler,
		const std::vector<TabButtonData<MenuTabType>>& tabs, ViewControllerContext& context);

	void SelectTab(MenuTabType tab) override;
	void SelectDisabledTab(MenuTabType tab) override;

	void OpenTabPopup(MenuTabType tab);
	// Nothing happens unless it is the open one.
	void CloseTabPopup(MenuTabType tab);
	void ClosePresentedPopupIfNot(MenuTabType tab);
	void OpenShop(TargetSection targetSection);

	// Null while no tab is open.
	const std::shared_ptr<IPopup>& presentedPopup() const { return presentedPopup_; }
	// Throws ArgumentException for a tab that the bar does not show.
	Ref<TabButton> GetButton(MenuTabType tab) const { return GetTabButton(tab); }
	std::optional<Vector3> GetMenuTabPosition(MenuTabType tab) const override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;

	void BindAvailability(MenuTabType tab, IEventBinder<bool>& availability);
	// False when the tab's popup is open already.
	bool SwitchTo(MenuTabType tab);
	void Present(MenuTabType tab, std::shared_ptr<IPopup> popup);
	void RaiseOpenTab();
	// It is still opening, or already closing.
	bool IsLatestPopupMoving() const;

	IUIStateReader& uiStateCache = Inject();
	BenchmarkManager& benchmarkManager = Inject();
	IToastFactory& toastFactory = Inject();
	const AreasManager& areasManager = Inject();
	FeatureUnlockRepository& featureUnlockRepository = Inject();
	const std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler;
	MenuTabType presentedTabType = MenuTabType::Undefined;
	std::shared_ptr<IPopup> presentedPopup_;
	// Those that were presented last, also when they have closed.
	MenuTabType latestTabType = MenuTabType::Undefined;
	std::weak_ptr<IPopup> latestPopup;
	Token closeBinding; // of that very popup: an earlier one of the same tab may still be closing
};

#pragma once

#include "game/shell/menu/MenuTabView.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "game/ui/tabs/BaseTabViewController.h"

namespace critters {

class AreasManager;
class BenchmarkManager;
class FeatureUnlockRepository;
class ICharacterSelectionHandler;
class IToastFactory;
class IUIStateReader;

// The menu bar of the campaign. A tab opens its feature's popup; a second tap closes it. A locked tab tells which stage
// unlocks it. All other screens open the store through this bar too.
class MenuTabViewController final : public BaseTabViewController<MenuTabView, MenuTabType>,
									public IMenuTabUIPositionProvider {
public:
	MenuTabViewController(std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler,
		const std::vector<TabButtonData<MenuTabType>>& tabs, ViewControllerContext& context);

	void SelectTab(MenuTabType tab) override;
	void SelectDisabledTab(MenuTabType tab) override;

	void OpenTabPopup(MenuTabType tab);
	// Does nothing if another tab is open.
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
	// The popup that was presented last, even if it has closed.
	MenuTabType latestTabType = MenuTabType::Undefined;
	std::weak_ptr<IPopup> latestPopup;
	Token closeBinding; // for exactly this popup, since an earlier one of the same tab may still be closing
};

} // namespace critters

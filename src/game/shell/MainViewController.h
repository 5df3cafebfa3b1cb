#pragma once

#include "game/shell/MainView.h"
#include "game/ui/controllers/ViewController.h"

class CloudTransitionViewController;
class GameModeFactory;
class IUIStateReader;
class PopupStackViewController;
class UIPointsOfInterest;
class WalletViewController;

// The root of the game's screen once the player has a critter. It builds the shell that stays for the whole run
// (wallet, rewarders, toasts, popup stack, cloud cover), hands its parts to the factories, and asks for the campaign. A
// restart ends it.
class MainViewController final : public ViewController<MainView> {
public:
	explicit MainViewController(ViewControllerContext& context);

	Ref<Object> gameModeParent() const { return view->gameModeParent; }
	Task<> CloudTransitionIn(CancellationToken cancellation);
	Task<> CloudTransitionOut(CancellationToken cancellation);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> PrepareMainView(CancellationToken cancellation);
	Task<> PreparePopupStack(CancellationToken cancellation);
	void OnRenderingDisableChanged(std::int32_t counter);

	IUIStateReader& uiStateCache = Inject();
	GameModeFactory& gameModeFactory = Inject();
	UIPointsOfInterest& uiPointsOfInterest = Inject();
	std::shared_ptr<WalletViewController> wallet;
	std::shared_ptr<PopupStackViewController> popupStack;
	std::shared_ptr<CloudTransitionViewController> cloudTransition;
};

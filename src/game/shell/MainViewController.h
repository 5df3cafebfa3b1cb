#pragma once

#include "game/shell/MainView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class CloudTransitionViewController;
class GameModeFactory;
class IUIStateReader;
class PopupStackViewController;
class UIPointsOfInterest;
class WalletViewController;

// The root of the game's screen. It creates what all game modes share (wallet bar, reward animations, toasts, popup
// stack, cloud transition), passes these to the factories, and starts the campaign. It exists until the game restarts.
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

} // namespace critters

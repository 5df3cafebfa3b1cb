#include "game/shell/MainViewController.h"

#include "game/events/GameRestartEvent.h"
#include "game/features/IUIStateReader.h"
#include "game/shell/GameModeFactory.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/rewards/RewarderViewController.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/toasts/ToastFactory.h"
#include "game/ui/transitions/CloudTransitionViewController.h"
#include "game/ui/wallet/WalletViewController.h"
#include "velmora/engine/tasks/TaskGroups.h"

namespace critters {

MainViewController::MainViewController(ViewControllerContext& context) : ViewController(context) {
	disposables.Add(GameRestartEvent::Bind(this, &MainViewController::Dispose));
}

Task<> MainViewController::OnLoadComplete(CancellationToken cancellation) {
	disposables.Add(
		uiStateCache.gameplayRenderingDisabledCount().Bind(this, &MainViewController::OnRenderingDisableChanged));
	co_await PrepareMainView(cancellation);
	co_await PreparePopupStack(cancellation);
	gameModeFactory.AssignMainViewController(SharedFrom(this));
	gameModeFactory.AssignPopupStackViewController(popupStack);
	gameModeFactory.AssignWalletViewController(wallet);
	// The game mode's views are children of this view, so the mode is disposed with it. Popups are disposed first,
	// since they must not react to the end of the mode.
	Own(resolver.Get<GameModeFactory>());
	co_await gameModeFactory.CreateCampaign(true, MenuTabType::Undefined);
}

Task<> MainViewController::PrepareMainView(CancellationToken cancellation) {
	wallet = Own(viewControllerFactory.CreateWallet(PopupCurrencies::DefaultCurrencies(), WalletType::Overlay));
	wallet->BindToUiCache();
	uiPointsOfInterest.AssignWalletUIPositionProvider(wallet);
	const auto celebration = Own(viewControllerFactory.CreateNotificationCelebration());
	const auto rewarder = Own(viewControllerFactory.CreateRewarder(wallet));
	cloudTransition = Own(viewControllerFactory.CreateCloudTransition());
	viewControllerFactory.AssignRewarder(rewarder);

	co_await Own(resolver.Get<ToastFactory>())->PrepareToast(view->rewarderParent, view->popupRewarderParent);
	cancellation.ThrowIfCancelled();
	co_await WhenAll(
		{rewarder->Load(view->rewarderParent, cancellation), wallet->Load(view->walletParent, cancellation),
			celebration->Load(view->notificationCelebrationParent, cancellation),
			cloudTransition->Load(view->overlayCloudTransitionParent, cancellation)});
}

Task<> MainViewController::PreparePopupStack(CancellationToken cancellation) {
	popupStack = Own(viewControllerFactory.CreatePopupStack(wallet));
	const auto rewarder = Own(viewControllerFactory.CreateRewarder(wallet));
	popupFactory.AssignPopupStack(popupStack);
	popupFactory.AssignRewarderViewController(rewarder);
	disposables.Add(popupStack->onTopPopupChanged().Bind(this, [this] {
		if (view) view->MoveWallet(popupStack->showsScreen());
	}));
	co_await WhenAll({popupStack->Load(view->popupStackParent, cancellation),
		rewarder->Load(view->popupRewarderParent, cancellation)});
}

void MainViewController::OnRenderingDisableChanged(std::int32_t counter) {
	if (view) view->SwitchRendering(counter < 1);
}

Task<> MainViewController::CloudTransitionIn(CancellationToken cancellation) {
	if (cloudTransition) co_await cloudTransition->PlayTransitionIn(cancellation);
}

Task<> MainViewController::CloudTransitionOut(CancellationToken cancellation) {
	if (cloudTransition) co_await cloudTransition->PlayTransitionOut(cancellation);
}

} // namespace critters

// Registers the views of the main screen and defines the factory functions for its controllers.

#include "game/data/GameViewConfigs.h"
#include "game/data/IRemoteConfig.h"
#include "game/shell/LoadOverlayView.h"
#include "game/shell/MainViewController.h"
#include "game/shell/PreloaderView.h"
#include "game/shell/audio/AudioPlayerView.h"
#include "game/shell/celebration/NotificationCelebrationViewController.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/rewards/RewarderViewController.h"
#include "game/ui/transitions/CloudTransitionViewController.h"
#include "game/ui/wallet/WalletViewController.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// The string is the name a view type is registered under, and here it equals the class name.
// Renaming a class does not change the string, so the two must be kept in step by hand.
void RegisterShellScreens() {
	ComponentTypes::Add<AudioPlayerView>("AudioPlayerView");
	ComponentTypes::Add<LoadOverlayView>("LoadOverlayView");
	ComponentTypes::Add<MainView>("MainView");
	ComponentTypes::Add<MenuTabView>("MenuTabView");
	ComponentTypes::Add<NotificationCelebrationView>("NotificationCelebrationView");
	ComponentTypes::Add<PreloaderView>("PreloaderView");
}

// Returned as IViewController, so callers do not depend on the concrete controller.
std::shared_ptr<IViewController> ViewControllerFactory::CreateGameView() { return Create<MainViewController>(); }

// The two arguments change places here: the controller takes the wallet type first and the
// currencies second.
std::shared_ptr<WalletViewController> ViewControllerFactory::CreateWallet(
	const OrderedSet<ItemType>& currenciesToPresent, WalletType walletType) {
	return Create<WalletViewController>(walletType, currenciesToPresent);
}

// The wallet is taken by value and moved on, so it must not be used here after the call to Create.
std::shared_ptr<PopupStackViewController> ViewControllerFactory::CreatePopupStack(Wallet wallet) {
	return Create<PopupStackViewController>(std::move(wallet));
}

std::shared_ptr<RewarderViewController> ViewControllerFactory::CreateRewarder(Wallet wallet) {
	return Create<RewarderViewController>(std::move(wallet));
}

std::shared_ptr<CloudTransitionViewController> ViewControllerFactory::CreateCloudTransition() {
	return Create<CloudTransitionViewController>();
}

std::shared_ptr<IViewController> ViewControllerFactory::CreateNotificationCelebration() {
	return Create<NotificationCelebrationViewController>();
}

// Builds one tab for each entry in the remote configuration, in its order. An empty list gives a
// menu without tabs.
std::shared_ptr<MenuTabViewController> ViewControllerFactory::CreateMenuTab(Selection selection) {
	std::vector<TabButtonData<MenuTabType>> tabs;
	// A tab type without a key gets an empty string, and its button is still added.
	for (const MenuTabType tab : remoteConfig.gameViewConfigs().menuTabs)
		tabs.push_back({tab, std::string(ToKey(tab).value_or("")), ToIconAddress(tab)});
	return Create<MenuTabViewController>(std::move(selection), tabs);
}

// Does nothing if the menu is gone. The lock keeps the menu alive during the call, and disposed is
// checked as well, since another owner may still hold a menu that has already been closed.
void PopupFactory::OpenShop(TargetSection targetSection) {
	// A dungeon run has no menu bar.
	if (const auto menu = mainMenuProvider.lock(); menu && !menu->disposed()) menu->OpenShop(targetSection);
}

} // namespace critters

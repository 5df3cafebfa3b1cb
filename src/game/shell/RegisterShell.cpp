/*
 * Tells the injection container which shell classes it can create and under which interfaces they
 * can be requested. All but the icon cache are registered as singletons, so the factories, the
 * navigator and the controllers that share state are the same objects for every user within the
 * scope.
 */
#include "game/shell/RegisterShell.h"

#include "game/analytics/Analytics.h"
#include "game/campaign/AreasManager.h"
#include "game/critters/screens/cards/CharacterCardViewPool.h"
#include "game/data/Economy.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/IUIStateReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/shell/GameModeFactory.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/shell/menu/UINavigator.h"
#include "game/ui/controllers/CardFactory.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/toasts/ToastFactory.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterShell(Scope& scope) {
	scope.Singleton<ViewControllerContext>();
	scope.Singleton<ViewControllerFactory>();
	scope.Singleton<PopupFactory>();
	scope.Singleton<GameModeFactory>();
	scope.Singleton<CardFactory>();
	scope.Singleton<CharacterCardViewPool>();
	// Code that asks for IToastFactory gets this same instance and need not know the concrete
	// class.
	scope.Singleton<ToastFactory>().AlsoAs<IToastFactory>();
	scope.Singleton<UIPointsOfInterest>();
	scope.Singleton<UINavigator>();
	scope.Singleton<RosterSizeExpansionHandler>();
	scope.Singleton<LoadOverlayViewController>();
	// The second registration lets the controller be found as an IInitializableFeature, the
	// interface that declares its Initialize.
	scope.Singleton<AudioViewController>().AlsoAs<IInitializableFeature>();
	// Transient, so those who request a provider do not share one instance.
	scope.Transient<IconCacheProvider>().AlsoAs<IIconsCacheProvider>();
}

} // namespace critters

#include "game/app/GameServices.h"

#include "game/afk/RegisterAfk.h"
#include "game/analytics/RegisterAnalytics.h"
#include "game/app/AppDependencies.h"
#include "game/app/AppScopeInitializer.h"
#include "game/app/CacheInitializationService.h"
#include "game/app/CloudNotices.h"
#include "game/app/FeaturesInitializationService.h"
#include "game/app/GameRestartHandler.h"
#include "game/app/OfflineInitializationClient.h"
#include "game/app/SaveFailureNotice.h"
#include "game/battle/RegisterBattle.h"
#include "game/breeding/RegisterBreeding.h"
#include "game/campaign/RegisterCampaign.h"
#include "game/critters/RegisterCritters.h"
#include "game/dex/RegisterDex.h"
#include "game/dungeons/RegisterDungeons.h"
#include "game/equipment/RegisterEquipment.h"
#include "game/features/RegisterFeatures.h"
#include "game/leaderboards/RegisterLeaderboards.h"
#include "game/newgame/RegisterNewGame.h"
#include "game/notifications/RegisterNotifications.h"
#include "game/player/RegisterPlayer.h"
#include "game/profiles/RegisterProfiles.h"
#include "game/quests/RegisterQuests.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/ClientBroker.h"
#include "game/rewards/RegisterRewards.h"
#include "game/roster/RegisterRoster.h"
#include "game/save/DataPersistenceService.h"
#include "game/settings/RegisterSettings.h"
#include "game/shell/PreloaderViewController.h"
#include "game/shell/RegisterShell.h"
#include "game/store/RegisterStore.h"
#include "game/tutorials/RegisterTutorials.h"
#include "game/tutorials/scripts/CampaignTutorials.h"
#include "game/wallet/RegisterWallet.h"

namespace critters {

namespace {

// Registers what loads, saves and restarts the game.
void RegisterStart(Scope& scope) {
	scope.Singleton<PreloaderViewController>().AlsoAs<IPreloader, IInitializationHandler>();
	scope.Singleton<DataPersistenceService>();
	scope.Singleton<SaveFailureNotice>().As<IStartHook>();
	scope.Singleton<CloudNotices>().As<IInitializableFeature>();
	scope.Singleton<ServiceContext>();
	scope.Singleton<BackendBroker>().AlsoAs<IAsyncStartHook>();
	scope.Singleton<ClientBroker>().As<IBrokerWriter, IBrokerReader, IStartHook>();
	scope.Singleton<OfflineInitializationClient>().As<IInitializationClient>();
	scope.Singleton<CacheInitializationService>();
	scope.Singleton<FeaturesInitializationService>();
	scope.Singleton<GameRestartHandler>().AlsoAs<IStartHook>();
	scope.Singleton<AppScopeInitializer>().As<IAsyncStartHook>();
}

} // namespace

// Features are initialized in the order of their registration here: cloud notices, wallet, store, daily quests, offline
// rewards, dex, feature unlocks, analytics, profiles, leaderboards, dungeons, audio.
void RegisterGameServices(Scope& scope, const AppDependencies& dependencies) {
	dependencies.Register(scope);
	RegisterStart(scope);
	RegisterCritters(scope);
	RegisterBattle(scope);
	RegisterNewGame(scope);
	RegisterPlayer(scope);
	RegisterCampaign(scope);
	RegisterTutorials(scope);
	RegisterRoster(scope);
	RegisterEquipment(scope);
	RegisterBreeding(scope);
	RegisterRewards(scope);
	RegisterWallet(scope);
	RegisterStore(scope);
	RegisterQuests(scope);
	RegisterAfk(scope);
	RegisterDex(scope);
	RegisterFeatures(scope);
	RegisterAnalytics(scope);
	RegisterProfiles(scope);
	RegisterLeaderboards(scope);
	RegisterDungeons(scope);
	RegisterSettings(scope);
	RegisterNotifications(scope);
	RegisterShell(scope);
	RegisterTutorialScripts(scope);
}

} // namespace critters

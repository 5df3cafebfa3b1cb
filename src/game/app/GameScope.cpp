#include "game/app/GameScope.h"

#include "game/analytics/GameStartAnalyticsHandler.h"
#include "game/app/AppScope.h"
#include "game/app/CacheInitializationService.h"
#include "game/app/FeaturesInitializationService.h"
#include "game/app/GameRestartHandler.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/config/RemoteConfig.h"
#include "game/config/RemoteConfigManager.h"
#include "game/debug/Cheats.h"
#include "game/events/GameRestartEvent.h"
#include "game/events/MouseClickedEvent.h"
#include "game/events/QuestEvents.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/Defines.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/shell/GameModeFactory.h"
#include "game/shell/MainViewController.h"
#include "game/shell/PreloaderView.h"
#include "game/shell/PreloaderViewController.h"
#include "game/ui/controllers/UIParent.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/effects/SyncBounceMotionController.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/ui/Input.h"

#include <utility>

namespace critters {

namespace {

constexpr TimeSpan LongestStepBack(TimeSpan::TicksPerDay); // a shorter one does little harm

} // namespace

void GameScope::List(Members& m) {
	m("uiParent", uiParent)("mainCamera", mainCamera)("gameStateControllerTemplate", gameStateControllerTemplate);
}

bool GameScope::IsGameUp() {
	const PreloaderView* cover = World::Current().Find<PreloaderView>();
	return World::Current().Find<GameScope>() && (!cover || cover->viewCG->alpha() == 0);
}

void GameScope::OnCreated() {
	const AppScope* app = World::Current().Find<AppScope>();
	if (!app || !app->scope()) throw InvalidOperationException("The game's scene needs the services of the app");
	scope = Make<Scope>(app->scope());
	scope->Instance(SharedFrom(uiParent.get()));
	scope->Instance(SharedFrom(mainCamera.get()));
	GameplayStatic::mainCameraInstance = mainCamera;
	scope->Build();
	mainCamera->object().Inject(*scope);
	MustSucceed(InitializeGame(scopeTokenSource.token()));
}

void GameScope::OnUpdate() {
	if (const auto& press = Input::Current().pressBegan()) MouseClickedEvent::Trigger(*press);
	timeToUpdate -= Clock().frameTime;
	if (timeToUpdate > 0) return;
	QuestEvents::TriggerSecondPlayed();
	timeToUpdate = 1;
	CheckClock();
}

// What was done on a later date would hold up chores, cooldowns and offers until that date comes round again. Each
// start limits such dates.
void GameScope::CheckClock() {
	if (!IsGameUp()) return;
	const DateTime now = AppDateTime::UtcNow();
	if (std::exchange(lastLook, now) - now <= LongestStepBack) return;
	// On a full disk, the restart would take the player back to the last save.
	if (scope->Reference<DataPersistenceService>().TrySave()) GameRestartHandler::RestartForClock();
}

void GameScope::OnDestroyed() {
	scopeTokenSource.Cancel();
	if (cheatsScope) cheatsScope->Dispose();
	if (initialViewController) {
		initialViewController->Dispose();
		// The screen for new players creates its own main view at the end.
		if (const auto mainView = scope->Reference<GameModeFactory>().mainViewController()) mainView->Dispose();
	}
	if (scope) scope->Dispose();
}

Task<> GameScope::InitializeGame(CancellationToken cancellation) {
	ShinyMotionController::SetupGlobalSequence();
	SyncBounceMotionController::SetupGlobalSequence();
	PrepareABTests(scope->Reference<RemoteConfig>());
	PreloaderViewController& preloader = scope->Reference<PreloaderViewController>();
	preloader.Initialize();
	co_await scope->Reference<CacheInitializationService>().Initialize(cancellation);
	preloader.InitializationStepComplete(3, 3);
	co_await ShowFirstScreen(cancellation);
	scope->Reference<FeaturesInitializationService>().Initialize();
	scope->Create<GameStartAnalyticsHandler>()->Handle();
	cheatsScope = Cheats::Start(scope);
}

// The screen hides the loading screen itself when it is ready.
Task<> GameScope::ShowFirstScreen(CancellationToken cancellation) {
	ViewControllerFactory& factory = scope->Reference<ViewControllerFactory>();
	factory.SetGameStateControllerTemplate(gameStateControllerTemplate);
	const auto player = scope->Reference<DataPersistenceService>().Load<PlayerStorage>();
	initialViewController = player->chosenStartingCharacter >= 0 ? factory.CreateGameView() : factory.CreateNewGame();
	co_await initialViewController->Load(&uiParent->object(), cancellation);
}

void GameScope::PrepareABTests(RemoteConfig& remoteConfig) {
	const bool improvedCollection = remoteConfig.featureFlags().improvedCollectionFtue;
	PopupCurrencies::ShowCharmsByDefault(!improvedCollection);
	if (improvedCollection) {
		using enum MenuTabType;
		remoteConfig.gameViewConfigs().OverrideMenus({Shop, Breed, Map, Dungeon, Roster, Train});
	}
	const auto player = scope->Reference<DataPersistenceService>().Load<PlayerStorage>();
	const std::string& code = Defines::TournamentCode();
	if (!code.empty() && player->serverId == code) PrepareTournament(remoteConfig);
}

void GameScope::PrepareTournament(RemoteConfig& remoteConfig) {
	constexpr const char* data = Defines::TournamentCalibration;
	if (Preferences::Current().GetText(Defines::CalibrationOverridePreference) != data) {
		Preferences::Current().SetText(Defines::CalibrationOverridePreference, data);
		GameRestartEvent::Trigger(RestartReason::Tournament);
		throw InvalidOperationException("Calibration override not set to newcritters for tournament player");
	}
	FeatureFlags& flags = remoteConfig.featureFlags();
	flags.leaderboardEnabled = true;
	flags.storeV2Enabled = true;
	flags.contextualDefeatPopupEnabled = true;
	flags.openDexOnNewCritters = true;
}

} // namespace critters

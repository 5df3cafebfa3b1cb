#include "game/battle/flows/DefaultGameFlowController.h"

#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/data/IRemoteConfig.h"
#include "game/events/GameRestartEvent.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double ReloadSeconds = 2;

} // namespace

DefaultGameFlowController::DefaultGameFlowController(std::shared_ptr<IRewarder> rewarder,
	std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider,
	std::shared_ptr<IGameplayTransitionController> transitionController, const Economy& economy,
	const IEnemyManager& enemyManager, const AreasManager& areasManager, IPlayerCacheReader& playerCache,
	IGameplayService& gameplayService, IGameplayEventTrigger& gameplayCache, IRosterReader& rosterCache,
	IToastFactory& toastFactory, Analytics& analytics, const IRemoteConfig& remoteConfig)
	: playerCache(playerCache),
	  gameplayCache(gameplayCache),
	  rewarder(std::move(rewarder)),
	  gameplayElementsProvider(std::move(gameplayElementsProvider)),
	  transitionController(std::move(transitionController)),
	  economy(economy),
	  enemyManager(enemyManager),
	  areasManager(areasManager),
	  gameplayService(gameplayService),
	  rosterCache(rosterCache),
	  toastFactory(toastFactory),
	  analytics(analytics) {
	rules.shortApproach = rules.partyChangesInPlace = remoteConfig.featureFlags().improvedCollectionFtue;
}

IEventBinder<Ref<CharacterWalk>>& DefaultGameFlowController::onEnemySpawned() {
	return gameStateController->onCharacterInstantiated();
}

bool DefaultGameFlowController::IsLatestStageComplete() const { return playerCache.isLatestStageComplete(); }

Task<> DefaultGameFlowController::Prepare(Ref<GameStateController> scene) {
	disposables.Dispose();
	gameStateController = scene;
	co_await ResetStage();
	disposeToken().ThrowIfCancelled();
	BindEvents();
	gameplayService.AssignDefaultGameFlowController(SharedFrom(this));
	co_await Until(gameplayService.Initialize(), disposeToken());
	co_await LoadGameStateController();
}

Task<> DefaultGameFlowController::ResetStage() {
	if (playerCache.currentStage() >= playerCache.highestAchievedStage() && !IsLatestStageComplete())
		co_await gameplayService.ResetProgress(disposeToken());
	else if (rules.clearsStaleBattles)
		gameplayService.ClearCachedBattles();
}

void DefaultGameFlowController::BindEvents() {
	using Flow = DefaultGameFlowController;
	disposables.Add({gameStateController->victoryEventBinder().Bind(this, &Flow::OnVictory),
		gameStateController->defeatEventBinder().Bind(this, &Flow::OnDefeat),
		gameStateController->battleStartedBinder().Bind(this, &Flow::OnBattleStart),
		playerCache.selectedStageBinder().Bind(this, &Flow::OnSelectedAreaChanged),
		gameplayCache.onPauseCaptureMode().Bind(this, &Flow::OnPauseCaptureMode),
		gameplayCache.onSkipCapture().Bind(this, &Flow::SkipCapture),
		rosterCache.partyChangedBinder().Bind(this, [this] {
			if (rules.partyChangesInPlace)
				gameStateController->UpdatePlayerParty();
			else
				StartNewGameplayFlow();
		})});
}

Task<> DefaultGameFlowController::LoadGameStateController() {
	using Stage = GameStateController::Stage;
	const AreaData& area = areasManager.GetAreaData(selectedStage.value_or(playerCache.currentStage()));
	return gameStateController->Load(
		{&rosterCache, gameplayElementsProvider, area.areaName, area.scenarioPrefabAddress, GameStateOrigin::Campaign,
			rules.shortApproach ? Stage::ShortApproach : Stage::LongApproach},
		disposeToken());
}

void DefaultGameFlowController::Start() {
	if (rules.announcesGameMode) gameplayCache.SetCurrentGameMode(GameMode::Campaign);
	RestartGameplay();
	MustSucceed(SetupDefaultBattle());
}

void DefaultGameFlowController::RestartGameplay() {
	CancelAsyncOperations();
	leavingStage = false;
	MustSucceed(transitionController->PlayPortalExitTransition(disposeToken()));
	gameplayCache.TriggerExitCaptureMode();
	gameStateController->RestartGameplay();
	gameplayCache.TriggerGameplayReset();
}

void DefaultGameFlowController::CancelAsyncOperations() {
	cinematicTokenSource.Cancel();
	captureTimeoutTokenSource.Cancel();
	battleSetupTokenSource.Cancel();
	AdvanceCampaignProgression();
}

Task<> DefaultGameFlowController::WaitForLock(CancellationToken cancellation) {
	if (flowChangeLocked) co_await WaitUntil([this] { return !flowChangeLocked; }, std::move(cancellation));
}

void DefaultGameFlowController::OnSelectedAreaChanged(const AreaIndex& areaIndex) {
	if (areaIndex == playerCache.currentStage()) return;
	selectedStage = areaIndex;
	StartNewGameplayFlow();
}

void DefaultGameFlowController::StartNewGameplayFlow() {
	captureTimeoutTokenSource.Cancel();
	cinematicTokenSource.Cancel();
	AdvanceCampaignProgression();
	gameStateController->ApplyGameState(GameState::Undefined);
	MustSucceed(ReloadGameplay());
}

Task<> DefaultGameFlowController::ReloadGameplay() {
	const CancellationToken token = disposeToken();
	co_await WaitForLock(token);
	flowChangeLocked = true;
	fightingBoss = willStartBossFight = false;
	// The previous holder of the lock may have started the next walk.
	gameStateController->nextBattle = nullptr;
	gameStateController->ApplyGameState(GameState::Undefined);
	co_await transitionController->PlayEnterLeftTransition(token);
	token.ThrowIfCancelled();
	const std::optional<AreaIndex> loadedStage = selectedStage;
	co_await LoadGameStateController();
	if (selectedStage == loadedStage) selectedStage.reset();
	RestartGameplay();
	co_await WhenAll({gameplayService.ResetProgress(token), After(ReloadSeconds, token)});
	flowChangeLocked = false;
	co_await SetupDefaultBattle();
	flowChangeLocked = true;
	co_await transitionController->PlayExitRightTransition(token);
	flowChangeLocked = false;
}

void DefaultGameFlowController::Dispose() {
	if (std::exchange(disposed, true)) return;
	disposables.Dispose();
	disposeTokenSource.Cancel();
	// At the end of a run the scene is destroyed first. The victory cannot be shown any more, but it is saved already.
	if (!gameStateController) advanceCampaignProgression = nullptr;
	CancelAsyncOperations();
	DisposeEnemies();
}

} // namespace critters

#pragma once

#include "base/events/Disposables.h"
#include "game/battle/BattleSetup.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/AreaIndex.h"

#include <optional>

class Analytics;
class AreasManager;
class Economy;
class IEnemyManager;
class IGameplayElementsProvider;
class IGameplayEventTrigger;
class IGameplayService;
class IGameplayTransitionController;
class IPlayerCacheReader;
class IRemoteConfig;
class IRewarder;
class IRosterReader;
class IToastFactory;
struct AreaData;
struct DefaultBattle;
struct EnemyAreaData;
struct RewardPresentation;
struct WaveData;

// Runs the campaign on a battle scene: wave after wave from the gameplay cache's queue, the fight for a wild critter,
// the boss when the player asks for it, and the way on to the next stage. It reports every result to the gameplay
// service and tells the screens through the gameplay cache. A screen makes it with
//
//     scope.Create<DefaultGameFlowController>(rewarder, elementsProvider, transitionController)
//
// Changes of the flow (preparing a battle, reloading, losing, starting the boss) take time and exclude each other by
// one lock. Each section below has a source file of its own.
class DefaultGameFlowController : public Owned, public IGameFlowController {
public:
	DefaultGameFlowController(std::shared_ptr<IRewarder> rewarder,
		std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider,
		std::shared_ptr<IGameplayTransitionController> transitionController, const Economy& economy,
		const IEnemyManager& enemyManager, const AreasManager& areasManager, IPlayerCacheReader& playerCache,
		IGameplayService& gameplayService, IGameplayEventTrigger& gameplayCache, IRosterReader& rosterCache,
		IToastFactory& toastFactory, Analytics& analytics, const IRemoteConfig& remoteConfig);

	const std::vector<std::shared_ptr<NewCharacterHandler>>& enemies() const override { return battleSetup->enemies; }
	Task<> Prepare(Ref<GameStateController> gameStateController) override;
	void Start() override;
	void SwitchInfiniteCaptureTime(bool enable) override { infiniteCaptureTime = enable; }
	bool TriggerBossFight() override;
	void SkipCapture() override;
	Task<> TriggerCapture(CancellationToken cancellation) override;
	IEventBinder<Ref<CharacterWalk>>& onEnemySpawned() override;
	void Dispose() override;

protected:
	// The small things in which a variant of the campaign may differ.
	struct Rules {
		bool shortApproach = false;       // enemies appear just beyond the edge of the screen
		bool partyChangesInPlace = false; // else a change of the party reloads the scene
		bool clearsStaleBattles = true;
		bool announcesGameMode = true;
		bool announcesCompletedAreas = true;
		bool hidesChestAfterBoss = true;
		bool transitionsFollowSpeed = true;
		bool alwaysShowsWallet = false;
		bool namesRewardedParty = true;
	};

	// Life and reloads: DefaultGameFlowController.cpp
	virtual void StartNewGameplayFlow();
	// Awaits the battles of a stage that begins anew.
	virtual Task<> ResetStage();
	bool IsLatestStageComplete() const;
	Task<> WaitForLock(CancellationToken cancellation);
	CancellationToken disposeToken() const { return disposeTokenSource.token(); }

	// Battles and results: CampaignBattles.cpp
	virtual Task<> SetupDefaultBattle();
	// Takes the lock until the scene has the next wave.
	Task<> HandOverNextBattle();
	virtual void OnVictory();
	virtual void OnDefeat();

	// The boss: CampaignBossFight.cpp
	void StartBossFight();

	IPlayerCacheReader& playerCache;
	IGameplayEventTrigger& gameplayCache;
	Ref<GameStateController> gameStateController;
	Rules rules;
	bool flowChangeLocked = false;
	CancellationSource battleSetupTokenSource;

private:
	void BindEvents();
	Task<> LoadGameStateController();
	void RestartGameplay();
	void CancelAsyncOperations();
	void OnSelectedAreaChanged(const AreaIndex& areaIndex);
	Task<> ReloadGameplay();

	Task<> PrepareDefaultBattle(CancellationToken cancellation);
	Task<> WaitForBattles(CancellationToken cancellation);
	void PrepareCapture(const DefaultBattle& battle);
	void PrepareWave(const DefaultBattle& battle);
	void AddEnemies(const WaveData& wave, const DefaultBattle& battle);
	void DisposeEnemies();
	void OnBattleStart();
	void WinWave(const DefaultBattle& battle);
	void WinBoss(const DefaultBattle& battle);
	RewardPresentation PresentationOf(const DefaultBattle& battle) const;
	void AdvanceCampaignProgression();
	Task<> LoseSequence();

	// The way to the next stage: CampaignTransitions.cpp
	Task<> Pause(float seconds, CancellationToken cancellation) const;
	Task<> StageExitMotion(CancellationToken cancellation);
	Task<> PlayBossBattleVictoryTransition(CancellationToken cancellation);
	Task<> PlayPortalTransition(CancellationToken cancellation);
	Task<> PrepareNextStage(CancellationToken cancellation);

	// Wild critters: CampaignCapture.cpp
	void OpenCaptureWindow();
	void TriggerCaptureTimeout(bool simulatedSpeed);
	Task<> CaptureTimeout(bool simulatedSpeed, CancellationToken cancellation);
	void OnPauseCaptureMode() { captureTimeoutTokenSource.Cancel(); }
	void CloseWithoutCapture();
	Task<> SkipSequence(CancellationToken cancellation);
	void LeaveCaptureMode();

	Task<> PrepareBossFight();
	Task<> StartBossFightAsync(CancellationToken cancellation);

	const std::shared_ptr<IRewarder> rewarder;
	const std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider;
	const std::shared_ptr<IGameplayTransitionController> transitionController;
	const Economy& economy;
	const IEnemyManager& enemyManager;
	const AreasManager& areasManager;
	IGameplayService& gameplayService;
	IRosterReader& rosterCache;
	IToastFactory& toastFactory;
	Analytics& analytics;

	Disposables disposables;
	CancellationSource disposeTokenSource;
	CancellationSource captureTimeoutTokenSource;
	CancellationSource cinematicTokenSource;

	const std::shared_ptr<BattleSetup> battleSetup = std::make_shared<BattleSetup>();
	// Shows a victory that the backend has counted already, so it must run exactly once, whatever is cancelled.
	std::function<void()> advanceCampaignProgression;
	std::optional<AreaIndex> selectedStage; // chosen on a map, until its scenery is on show
	bool leavingStage = false;              // its boss is beaten, and the next stage not yet on show
	std::string captureBattleId;            // of the wild critter that was set up last
	bool infiniteCaptureTime = false;
	bool willStartBossFight = false; // asked for while the lock was held
	bool fightingBoss = false;
	bool disposed = false;
};

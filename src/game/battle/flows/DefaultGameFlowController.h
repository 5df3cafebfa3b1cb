#pragma once

#include "game/battle/BattleSetup.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/AreaIndex.h"
#include "velmora/base/events/Disposables.h"

#include <optional>

namespace critters {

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

// The state machine of the campaign on a battle scene. It takes battles from the gameplay cache's queue: waves of
// enemies, captures, and the boss when the player asks for it. Then it leads to the next stage. Results go to the
// gameplay service; screens are informed by the gameplay cache. A screen creates it with
//
//     scope.Create<DefaultGameFlowController>(rewarder, elementsProvider, transitionController)
//
// Changes of the flow (preparing a battle, reloading, losing, starting the boss) take several frames and exclude each
// other by a lock, flowChangeLocked. Each section below has a source file of its own.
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
	bool hasInfiniteCaptureTime() const override { return infiniteCaptureTime; }
	bool TriggerBossFight() override;
	void SkipCapture() override;
	Task<> TriggerCapture(CancellationToken cancellation) override;
	IEventBinder<Ref<CharacterWalk>>& onEnemySpawned() override;
	void Dispose() override;

protected:
	// Options in which variants of the campaign differ.
	struct Rules {
		bool shortApproach = false;       // enemies appear just outside the screen
		bool partyChangesInPlace = false; // if false, a change of the party reloads the scene
		bool clearsStaleBattles = true;
		bool announcesGameMode = true;
		bool announcesCompletedAreas = true;
		bool hidesChestAfterBoss = true;
		bool transitionsFollowSpeed = true;
		bool alwaysShowsWallet = false;
		bool namesRewardedParty = true;
	};

	// Life cycle and reloads: DefaultGameFlowController.cpp
	virtual void StartNewGameplayFlow();
	// Resets the progress of an unfinished stage and waits for its new battles.
	virtual Task<> ResetStage();
	bool IsLatestStageComplete() const;
	Task<> WaitForLock(CancellationToken cancellation);
	CancellationToken disposeToken() const { return disposeTokenSource.token(); }

	// Battles and results: CampaignBattles.cpp
	virtual Task<> SetupDefaultBattle();
	// Holds the lock until the scene has the next battle.
	Task<> HandOverNextBattle();
	virtual void OnVictory();
	virtual void OnDefeat();

	// Boss fights: CampaignBossFight.cpp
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

	// Transitions to the next stage: CampaignTransitions.cpp
	Task<> Pause(float seconds, CancellationToken cancellation) const;
	Task<> StageExitMotion(CancellationToken cancellation);
	Task<> PlayBossBattleVictoryTransition(CancellationToken cancellation);
	Task<> PlayPortalTransition(CancellationToken cancellation);
	Task<> PrepareNextStage(CancellationToken cancellation);

	// Captures: CampaignCapture.cpp
	void OpenCaptureWindow();
	void TriggerCaptureTimeout(bool simulatedSpeed);
	Task<> CaptureTimeout(bool simulatedSpeed, CancellationToken cancellation);
	Task<> TimeToChoose(CancellationToken cancellation);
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
	// Shows a victory that is already saved. It must run exactly once, even if everything else is cancelled.
	std::function<void()> advanceCampaignProgression;
	std::optional<AreaIndex> selectedStage; // chosen on a map; reset when its scenery is loaded
	bool leavingStage = false;              // the boss is defeated, but the next stage is not loaded yet
	std::string captureBattleId;            // the battle of the latest capture
	bool infiniteCaptureTime = false;
	bool willStartBossFight = false; // requested while the lock was held
	bool fightingBoss = false;
	bool disposed = false;
};

} // namespace critters

#pragma once

#include "game/battle/BattleSetup.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "velmora/base/events/Disposables.h"

namespace critters {

class IDungeonReader;
class IEnemyManager;
class IGameplayElementsProvider;
class IGameplayEventTrigger;
class IGameplayTransitionController;
class IPartyProvider;
class ITutorialReader;
struct AreaIndex;
struct DungeonConfig;
struct DungeonDifficultyData;
struct DungeonsRepository;

// The state machine of a dungeon run on a battle scene. It introduces the boss, then leads the party through the waves;
// the boss comes with the last one. The run is lost when its battles take more than ten minutes in total. Results go to
// the gameplay cache; loot and the end of the run belong to the dungeon's screens and service. Created by a screen:
//
//     scope.Create<DungeonGameFlowController>(partyProvider, elementsProvider, transitionController)
class DungeonGameFlowController final : public Owned, public IGameFlowController {
public:
	DungeonGameFlowController(IPartyProvider& partyProvider,
		std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider,
		std::shared_ptr<IGameplayTransitionController> transitionController, const IEnemyManager& enemyManager,
		const IDungeonReader& dungeonCache, const DungeonsRepository& dungeonsRepository,
		IGameplayEventTrigger& gameplayCache, const ITutorialReader& tutorialCache);

	const std::vector<std::shared_ptr<NewCharacterHandler>>& enemies() const override { return battleSetup->enemies; }
	Task<> Prepare(Ref<GameStateController> gameStateController) override;
	// Starts the run, or restarts it.
	void Start() override;
	IEventBinder<Ref<CharacterWalk>>& onEnemySpawned() override;
	// Ends the run without a result when the player leaves.
	void ForceStop();
	void ForceDefeat();
	void Dispose() override;

	// Dungeons have no captures, and no boss on request.
	void SwitchInfiniteCaptureTime(bool) override {}
	bool hasInfiniteCaptureTime() const override { return false; }
	bool TriggerBossFight() override { return false; }
	void SkipCapture() override {}
	Task<> TriggerCapture(CancellationToken) override { co_return; }

private:
	const DungeonConfig& Dungeon() const;
	const DungeonDifficultyData& Difficulty() const;
	AreaIndex Stage(bool bossStage) const;
	void MakeFakeBoss();
	Task<> PlayRun(CancellationToken cancellation);
	void RestartGameplay();
	void SetupDungeonBattle();
	void PrepareDungeonBattle();
	void OnBattleStart();
	void OnVictory();
	void OnDefeat();
	Task<> RunDungeonTimer(CancellationToken cancellation);
	Task<> StageExitMotion(CancellationToken cancellation);
	void CancelAsyncOperations();

	IPartyProvider& partyProvider;
	const std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider;
	const std::shared_ptr<IGameplayTransitionController> transitionController;
	const IEnemyManager& enemyManager;
	const IDungeonReader& dungeonCache;
	const DungeonsRepository& dungeonsRepository;
	IGameplayEventTrigger& gameplayCache;
	const ITutorialReader& tutorialCache;

	Ref<GameStateController> gameStateController;
	const std::shared_ptr<BattleSetup> battleSetup = std::make_shared<BattleSetup>();
	std::shared_ptr<NewCharacterHandler> fakeBossCharacter; // only for the introduction of the boss
	std::int32_t currentWaveIndex = 0;
	BattleType battleType{};

	Disposables disposables;
	CancellationSource disposeTokenSource;
	CancellationSource startTokenSource;
	CancellationSource cinematicTokenSource;
	CancellationSource timerTokenSource;
};

} // namespace critters

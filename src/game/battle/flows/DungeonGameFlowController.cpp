#include "game/battle/flows/DungeonGameFlowController.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/IEnemyManager.h"
#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/events/GameRestartEvent.h"
#include "game/tutorials/ITutorialReader.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double TimeLimitMinutes = 10;
constexpr double CoveredSeconds = 0.6;
constexpr float WalkOutSeconds = 2;

} // namespace

DungeonGameFlowController::DungeonGameFlowController(IPartyProvider& partyProvider,
	std::shared_ptr<IGameplayElementsProvider> gameplayElementsProvider,
	std::shared_ptr<IGameplayTransitionController> transitionController, const IEnemyManager& enemyManager,
	const IDungeonReader& dungeonCache, const DungeonsRepository& dungeonsRepository,
	IGameplayEventTrigger& gameplayCache, const ITutorialReader& tutorialCache)
	: partyProvider(partyProvider),
	  gameplayElementsProvider(std::move(gameplayElementsProvider)),
	  transitionController(std::move(transitionController)),
	  enemyManager(enemyManager),
	  dungeonCache(dungeonCache),
	  dungeonsRepository(dungeonsRepository),
	  gameplayCache(gameplayCache),
	  tutorialCache(tutorialCache) {}

IEventBinder<Ref<CharacterWalk>>& DungeonGameFlowController::onEnemySpawned() {
	return gameStateController->onCharacterInstantiated();
}

const DungeonConfig& DungeonGameFlowController::Dungeon() const {
	return *dungeonsRepository.dungeonConfigMap.At(dungeonCache.selectedDungeonId());
}

const DungeonDifficultyData& DungeonGameFlowController::Difficulty() const {
	return Dungeon().difficulties.at(dungeonCache.selectedDungeonDifficulty());
}

// Enemies take only the difficulty from a campaign stage.
AreaIndex DungeonGameFlowController::Stage(bool bossStage) const {
	AreaIndex stage(dungeonCache.selectedDungeonDifficulty(), 0, 0);
	stage.bossStage = bossStage;
	return stage;
}

Task<> DungeonGameFlowController::Prepare(Ref<GameStateController> scene) {
	using Flow = DungeonGameFlowController;
	disposables.Dispose();
	gameStateController = scene;
	disposables.Add({scene->victoryEventBinder().Bind(this, &Flow::OnVictory),
		scene->defeatEventBinder().Bind(this, &Flow::OnDefeat),
		scene->battleStartedBinder().Bind(this, &Flow::OnBattleStart)});
	co_return;
}

void DungeonGameFlowController::Start() {
	gameplayCache.SetCurrentGameMode(GameMode::Dungeon);
	ForceStop();
	gameplayCache.SetBattleTimer({});
	MakeFakeBoss();
	MustSucceed(PlayRun(startTokenSource.Replace({disposeTokenSource.token()})));
	MustSucceed(transitionController->PlayEnterRightTransition(disposeTokenSource.token()));
}

void DungeonGameFlowController::MakeFakeBoss() {
	if (fakeBossCharacter) std::exchange(fakeBossCharacter, nullptr)->Dispose();
	for (const EnemyCountData& entry : Difficulty().GetBossWave(dungeonCache.selectedDungeonLevel()).enemyCountDatas) {
		if (entry.enemyAreaData.stageType != EnemyAreaData::StageType::Boss) continue;
		fakeBossCharacter = enemyManager.CreateEnemyCharacterData(entry.enemyAreaData, Stage(true), nullptr, true);
		return;
	}
	throw InvalidOperationException("The last wave of the dungeon " + Dungeon().id + " has no boss");
}

Task<> DungeonGameFlowController::PlayRun(CancellationToken cancellation) {
	const DungeonConfig& dungeon = Dungeon();
	gameplayCache.TriggerGameplayReset();
	co_await gameStateController->Load(
		{&partyProvider, gameplayElementsProvider, dungeon.id, dungeon.scenarioPrefabAddress, GameStateOrigin::Dungeon,
			GameStateController::Stage::LongApproach},
		cancellation);

	const auto boss = AssetHandle<Template>::Load(dungeon.bossAddress);
	disposables.Add(boss);
	co_await boss->UntilIsLoaded(cancellation);
	if (!boss->asset())
		throw InvalidOperationException("There is no boss at the address " + dungeon.bossAddress.address);
	gameStateController->SetCustomBossTemplate(boss->asset());

	co_await transitionController->PlayBossTransition(fakeBossCharacter, cancellation);
	cancellation.ThrowIfCancelled();
	RestartGameplay();
	SetupDungeonBattle();
	co_await Delay(CoveredSeconds, cancellation);
	co_await transitionController->PlayExitLeftTransition(cancellation);
}

void DungeonGameFlowController::RestartGameplay() {
	currentWaveIndex = 0;
	battleType = BattleType::None;
	CancelAsyncOperations();
	gameStateController->RestartGameplay();
}

void DungeonGameFlowController::SetupDungeonBattle() {
	PrepareDungeonBattle();
	gameStateController->nextBattle = battleSetup;
	gameStateController->ApplyGameState(GameState::Walking);
}

void DungeonGameFlowController::PrepareDungeonBattle() {
	battleSetup->DisposeEnemies();
	const bool bossWave = currentWaveIndex + 1 == Difficulty().GetWaveCount();
	battleType = bossWave ? BattleType::Boss : BattleType::Enemy;
	const DungeonWave wave = Difficulty().GetWave(currentWaveIndex, dungeonCache.selectedDungeonLevel());
	for (const EnemyCountData& entry : wave.enemyCountDatas) {
		for (std::int32_t made = 0; made < entry.enemyCount; ++made) {
			battleSetup->enemies.push_back(enemyManager.CreateEnemyCharacterData(
				entry.enemyAreaData, Stage(bossWave), nullptr, bossWave, Dungeon().extraBossSkills));
		}
	}
}

void DungeonGameFlowController::OnBattleStart() {
	// The first run of the tutorial is free, and must be won.
	if (!tutorialCache.freeDungeonPlayed()) {
		for (const Ref<CharacterWalk>& fighter : gameStateController->allyPack->NonNullCharacters())
			fighter->isImmortal = true;
	}
	gameplayCache.TriggerBattleStart(battleType);
	MustSucceed(RunDungeonTimer(timerTokenSource.Replace({disposeTokenSource.token()})));
}

// Counts only the time in battles, not the walks between them.
Task<> DungeonGameFlowController::RunDungeonTimer(CancellationToken cancellation) {
	while (true) {
		co_await NextFrame(cancellation);
		const double milliseconds = RoundHalfToEven(GameplaySimulator::tickDeltaTime() * 1000.0);
		const TimeSpan passed = gameplayCache.battleTimerBinder().value() + TimeSpan::FromMilliseconds(milliseconds);
		gameplayCache.SetBattleTimer(passed);
		if (passed > TimeSpan::FromMinutes(TimeLimitMinutes) && !dungeonCache.dungeonFinished())
			co_return ForceDefeat();
	}
}

void DungeonGameFlowController::OnVictory() {
	timerTokenSource.Cancel();
	gameplayCache.TriggerVictory(battleType);
	if (disposeTokenSource.isCancelled()) return;
	if (currentWaveIndex + 1 < Difficulty().GetWaveCount()) {
		++currentWaveIndex;
		return SetupDungeonBattle();
	}
	MustSucceed(StageExitMotion(cinematicTokenSource.Replace({disposeTokenSource.token()})));
}

Task<> DungeonGameFlowController::StageExitMotion(CancellationToken cancellation) {
	gameStateController->ApplyGameState(GameState::Walking);
	gameStateController->SetCinematicMode(CinematicMode::MoveOut);
	co_await GameplaySimulator::GameplayDelay(WalkOutSeconds, cancellation);
	co_await transitionController->PlayEnterRightTransition(cancellation);
	cancellation.ThrowIfCancelled();
	gameStateController->SetCinematicMode(CinematicMode::None);
}

void DungeonGameFlowController::OnDefeat() {
	timerTokenSource.Cancel();
	gameplayCache.TriggerDefeat(battleType);
	if (disposeTokenSource.isCancelled()) return;
	MustSucceed(
		transitionController->PlayEnterRightTransition(cinematicTokenSource.Replace({disposeTokenSource.token()})));
	gameStateController->ApplyGameState(GameState::Undefined);
}

void DungeonGameFlowController::ForceDefeat() {
	gameStateController->ApplyGameState(GameState::Undefined);
	OnDefeat();
}

void DungeonGameFlowController::ForceStop() {
	startTokenSource.Cancel();
	CancelAsyncOperations();
	if (gameStateController) gameStateController->ApplyGameState(GameState::Undefined);
}

void DungeonGameFlowController::CancelAsyncOperations() {
	cinematicTokenSource.Cancel();
	timerTokenSource.Cancel();
}

void DungeonGameFlowController::Dispose() {
	disposeTokenSource.Cancel();
	battleSetup->DisposeEnemies();
	disposables.Dispose();
	if (fakeBossCharacter) std::exchange(fakeBossCharacter, nullptr)->Dispose();
}

} // namespace critters

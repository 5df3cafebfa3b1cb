#include "game/battle/scene/GameStateController.h"

#include "game/analytics/BenchmarkManager.h"
#include "game/battle/feedback/HealthBar.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterServices.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/IGameplayElementsProvider.h"
#include "game/battle/scenery/Scenario.h"
#include "game/battle/scenery/ScenarioScrollView.h"
#include "game/battle/scenery/WindController.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/events/GameRestartEvent.h"

namespace critters {

namespace {

// In world units per gameplay second. Equal to the scrolling speed of the ground.
constexpr float ApproachSpeed = 2;
// In gameplay seconds. Nobody waits so long for a cooldown, or sleeps.
constexpr float LongestStandstill = 60;

// A defeated wild critter is not destroyed, since it can be captured.
bool HasOnlyBeatenWildCritters(const CharacterPack& pack) {
	return std::ranges::all_of(pack.characters(), [](const Ref<CharacterWalk>& fighter) {
		return !fighter || (fighter->capturable() && fighter->currentHp() <= 0);
	});
}

} // namespace

void GameStateController::List(Members& m) {
	m("characterTemplate", characterTemplate)("characterPackTemplate", characterPackTemplate);
	m("ballAnimationTemplate", ballAnimationTemplate)("scenarioScrollView", scenarioScrollView);
	m("wind", wind)("allyPack", allyPack);
}

void GameStateController::Injected(const FighterServices& fighterServices, BenchmarkManager& benchmarkManager) {
	services = &fighterServices;
	scenarioScrollView->SetBenchmarkManager(&benchmarkManager);
}

void GameStateController::OnDestroyed() {
	destroyTokenSource.Cancel();
	for (IDisposable* event : std::initializer_list<IDisposable*>{
			 &gameState_, &victoryEvent, &defeatEvent, &battleStarted, &characterInstantiated})
		event->Dispose();
	// The fighters of both teams were destroyed with the scene; this also destroys fighters outside the teams and
	// projectiles.
	GameplaySimulator::Dispose();
}

Task<> GameStateController::Load(Stage newStage, CancellationToken cancellation) {
	stage = std::move(newStage);
	const CancellationSource loading{cancellation, destroyTokenSource.token()};
	co_await scenarioScrollView->PresentNewArea(stage.scenarioId, stage.scenarioTemplateAddress, loading.token());
}

void GameStateController::RestartGameplay() {
	readyToChangeParty = false;
	inCaptureMode_ = false;
	scenarioScrollView->locked = false;
	DisposeGameplay();
	InstantiateParty();
	ApplyGameState(GameState::Walking);
}

void GameStateController::DisposeGameplay() {
	nextBattle = nullptr;
	// Otherwise the deleted enemies would count as defeated.
	battleIsReady = false;
	// Includes fighters without a spot, for example dismissed ones that are still walking off.
	for (CharacterWalk* fighter : allyPack->object().FindAllInChildren<CharacterWalk>(true)) fighter->TriggerDestroy();
	allyPack->ClearPackSpots();
	if (enemyPack_) enemyPack_->object().Destroy();
}

CharacterPack* GameStateController::enemyPack() const { return enemyPack_.get(); }

std::vector<Ref<CharacterWalk>> GameStateController::AllFighters() const {
	CharacterPack::Fighters fighters = allyPack->NonNullCharacters();
	if (enemyPack_) std::ranges::copy(enemyPack_->NonNullCharacters(), back_inserter(fighters));
	return fighters;
}

void GameStateController::SetUpForBattle(CharacterWalk& fighter) {
	if (fighter.ally())
		fighter.Setup(*allyPack, *enemyPack_, *services);
	else
		fighter.Setup(*enemyPack_, *allyPack, *services);
}

void GameStateController::ApplyGameState(GameState newGameState) {
	const bool isBattle = newGameState == GameState::Battle;
	if (isBattle && enemyPack_) {
		for (const Ref<CharacterWalk>& fighter : AllFighters()) SetUpForBattle(*fighter);
	}
	scenarioScrollView->SwitchFog(newGameState == GameState::Walking);
	wind->SetGameState(newGameState);
	gameState_.Set(newGameState);
	if (isBattle && !enemyPack_) return;
	for (const Ref<CharacterWalk>& fighter : AllFighters()) fighter->SetGameState(newGameState);
}

// An exception would hold up the battle, in this frame and in all that follow.
void GameStateController::OnUpdate() {
	MustSucceed([this] { Advance(); });
}

void GameStateController::Advance() {
	if (nextBattle) {
		const bool startsAtOnce = !nextBattle->waitForScenarioSnap;
		PrepareNextBattle();
		if (startsAtOnce) StartBattle();
	}
	if (GameplaySimulator::speed() < 1) return;
	GameplaySimulator::TickSimulation();
	SpaceBodies();
	if (gameState() == GameState::Battle)
		JudgeResult();
	else if (gameState() == GameState::Walking)
		Walk();
}

void GameStateController::SpaceBodies() {
	for (const Ref<CharacterPack>& pack : {allyPack, enemyPack_}) {
		if (!pack) continue;
		for (const Ref<CharacterWalk>& fighter : pack->characters()) {
			if (fighter) bodySpacing.Add(*fighter);
		}
	}
	// During a capture the leader keeps its position.
	const bool stands = gameState() == GameState::Capturing || gameState() == GameState::Undefined;
	bodySpacing.Relax(stands ? 0 : GameplaySimulator::tickDeltaTime(), gameState() == GameState::Battle);
}

void GameStateController::PrepareNextBattle() {
	InstantiateEnemyParty();
	stage.gameplayElementsProvider->SetupConversation(*enemyPack_);
	nextBattle = nullptr;
	battleIsReady = true;
}

void GameStateController::StartBattle() {
	battleIsReady = false;
	standstill = 0;
	ApplyGameState(GameState::Battle);
	battleStarted.Trigger();
}

void GameStateController::Walk() {
	scenarioScrollView->Move();
	if (!battleIsReady || !enemyPack_) return;
	// Limited, so that a long frame cannot move the enemies into the party.
	const float step = std::min(ApproachSpeed * GameplaySimulator::tickDeltaTime(), stage.enemyPackSpawnDistance);
	walkingDistance += step;
	Transform& enemies = enemyPack_->object().transform();
	enemies.SetWorldPosition(enemies.worldPosition() - Vector3{step, 0});
	if (walkingDistance < stage.enemyPackSpawnDistance) return;
	walkingDistance = 0;
	StartBattle();
}

void GameStateController::JudgeResult() {
	if (allyPack->IsEmpty() || IsStalemate()) {
		readyToChangeParty = false;
		ApplyGameState(GameState::Undefined);
		return defeatEvent.Trigger();
	}
	const bool cleared = !enemyPack_ || enemyPack_->IsEmpty();
	if (!cleared && !HasOnlyBeatenWildCritters(*enemyPack_)) return;
	ApplyGameState(GameState::Undefined);
	victoryEvent.Trigger();
	if (cleared && allyPack) allyPack->OnWaveCleared();
}

bool GameStateController::IsStalemate() {
	double health = 0;
	for (const Ref<CharacterWalk>& fighter : AllFighters()) health += fighter->currentHp();
	const bool isAnyoneHurt = health < std::exchange(healthOfAll, health);
	standstill = isAnyoneHurt ? 0 : standstill + GameplaySimulator::tickDeltaTime();
	return standstill > LongestStandstill;
}

Vector3 GameStateController::rewardPosition() const { return scenarioScrollView->rewardPosition(); }

void GameStateController::SetCinematicMode(CinematicMode mode) {
	for (const Ref<CharacterWalk>& fighter : allyPack->NonNullCharacters()) fighter->cinematicMode = mode;
	scenarioScrollView->locked = mode != CinematicMode::None;
}

void GameStateController::PreparePortal(bool enter) { scenarioScrollView->PreparePortal(enter); }

void GameStateController::ShowChest(bool bossChest) {
	scenarioScrollView->scenarioInstance()->ShowChest(bossChest, stage.enemyPackSpawnDistance);
}

void GameStateController::OpenChest(bool bossChest) { scenarioScrollView->scenarioInstance()->OpenChest(bossChest); }
void GameStateController::HideChest() { scenarioScrollView->HideChests(); }
void GameStateController::SetBossHealthBar(HealthBar* healthBar) { bossHealthBar = healthBar; }

} // namespace critters

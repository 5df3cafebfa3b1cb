/*
 * Counts won farm waves and turns the count into pips and chest commands. Victories raise
 * currentWave, the next battle setup reads it to decide on the chest, and a defeat, a reset or
 * another stage sets it back to zero.
 */
#include "game/campaign/screens/progress/FarmProgressViewController.h"

#include "game/battle/scene/GameStateController.h"
#include "game/data/Economy.h"
#include "game/player/IPlayerCacheReader.h"

namespace critters {

FarmProgressViewController::FarmProgressViewController(
	Ref<GameStateController> gameStateController, ViewControllerContext& context)
	: ViewController(context), gameStateController(gameStateController) {}

Task<> FarmProgressViewController::OnLoadComplete(CancellationToken) {
	using Self = FarmProgressViewController;
	disposables.Add({playerCache.currentStageBinder().BindAndInvoke(this, &Self::OnStageChanged),
		gameplayCache.onVictoryBinder().Bind(this, &Self::OnVictory),
		gameplayCache.onBattleStartBinder().Bind(this, &Self::OnBattleStarted),
		gameplayCache.onGameplayResetBinder().Bind(this, &Self::OnGameRestarted),
		gameplayCache.onDefeatBinder().Bind(this, &Self::OnDefeat),
		gameplayCache.onBattleSetupBinder().Bind(this, &Self::OnBattleSetup)});
	co_return;
}

// Farming means that the current stage lies before the highest one achieved.
bool FarmProgressViewController::isFarming() const {
	return playerCache.currentStage() < playerCache.highestAchievedStage();
}

std::int32_t FarmProgressViewController::pipCount() const {
	return economy.GetFarmWavesForChest(playerCache.currentStage().level);
}

void FarmProgressViewController::OnStageChanged(const AreaIndex& stage) {
	if (!isFarming()) {
		currentWave = 0;
		return Disable();
	}
	// Stores the new stage and compares the old one with it. The same stage reported again keeps
	// the count.
	if (std::exchange(currentStage, stage) != stage) currentWave = 0;
	Enable();
	view->SetupSteps(pipCount());
	view->SetStep(currentWave);
}

void FarmProgressViewController::OnBattleSetup(BattleType battleType) {
	// All pips are complete at this point, so this battle is the one for the chest.
	if (IsFarmWave(battleType) && currentWave == pipCount()) gameStateController->ShowChest(false);
}

void FarmProgressViewController::OnBattleStarted(BattleType battleType) {
	// None leaves the visibility as it is.
	if (IsFarmWave(battleType))
		Enable();
	else if (battleType != BattleType::None)
		Disable();
}

void FarmProgressViewController::OnVictory(BattleType battleType) {
	if (!IsFarmWave(battleType)) return;
	// With three pips, the third victory makes the count 3 and completes the row. The fourth makes
	// it 4, which opens the chest and starts over at 0.
	if (++currentWave > pipCount()) {
		gameStateController->OpenChest(false);
		gameStateController->ReviveTeam();
		currentWave = 0;
	}
	view->SetStep(currentWave);
}

void FarmProgressViewController::OnDefeat(BattleType battleType) {
	if (!IsFarmWave(battleType)) return;
	gameStateController->HideChest();
	currentWave = 0;
	view->SetStep(currentWave);
}

void FarmProgressViewController::OnGameRestarted() {
	// Needed before the call below, which keeps the count if the stage is unchanged.
	currentWave = 0;
	OnStageChanged(playerCache.currentStage());
}

} // namespace critters

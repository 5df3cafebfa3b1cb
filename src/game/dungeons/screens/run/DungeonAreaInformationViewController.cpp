#include "game/dungeons/screens/run/DungeonAreaInformationViewController.h"

#include "game/ui/controllers/IconCacheProvider.h"

namespace critters {

Task<> DungeonAreaInformationViewController::OnLoadComplete(CancellationToken) {
	using Self = DungeonAreaInformationViewController;
	disposables.Add(gameplayCache.onGameplayResetBinder().BindAndInvoke(this, &Self::OnGameplayRestarted));
	disposables.Add(gameplayCache.onBattleStartBinder().Bind(this, &Self::OnBattleStarted));
	disposables.Add(gameplayCache.onVictoryBinder().Bind(this, &Self::OnVictory));
	co_return;
}

void DungeonAreaInformationViewController::OnGameplayRestarted() {
	const DungeonConfig& dungeon = *dungeonsRepository.dungeonConfigMap.At(dungeonCache.selectedDungeonId());
	const DungeonDifficultyData& difficulty = dungeon.difficulties[dungeonCache.selectedDungeonDifficulty()];
	view->areaInformationView->UpdateArea(dungeon.name, dungeonCache.selectedDungeonLevel());
	SetupImageCell(difficulty.levels[dungeonCache.selectedDungeonLevel()]);
	RestartPipProgress(difficulty);
}

void DungeonAreaInformationViewController::SetupImageCell(const DungeonLevelData& level) {
	const auto [lowestRank, highestRank] = level.GetMinMaxRanks();
	view->imageCell->Setup({.spriteProvider = iconCacheProvider().GetChestIcon(),
		.bottomLeftText = "?",
		.starsText = Format("{0}-{1}", lowestRank + 1, highestRank + 1)});
}

void DungeonAreaInformationViewController::RestartPipProgress(const DungeonDifficultyData& difficulty) {
	currentStep = 0;
	view->farmProgressView->SetupSteps(difficulty.GetWaveCount() - 1); // the boss wave has no step
	view->farmProgressView->SetStep(0);
	view->farmProgressView->object().SetActive(true);
}

void DungeonAreaInformationViewController::OnBattleStarted(BattleType battle) {
	if (battle == BattleType::Boss) view->farmProgressView->object().SetActive(false);
}

void DungeonAreaInformationViewController::OnVictory(BattleType battle) {
	if (battle != BattleType::None) view->farmProgressView->SetStep(++currentStep);
}

} // namespace critters

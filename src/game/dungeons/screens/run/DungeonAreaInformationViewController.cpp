#include "game/dungeons/screens/run/DungeonAreaInformationViewController.h"

#include "game/ui/controllers/IconCacheProvider.h"

namespace critters {

Task<> DungeonAreaInformationViewController::OnLoadComplete(CancellationToken) {
	using Self = DungeonAreaInformationViewController;
	disposables.Add(gameplayCache.onGameplayResetBinder().BindAndInvoke(this, &Self::OnGameplayRestarted));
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
	const bool dropsRelics = !level.equipmentSetWeights.empty();
	view->imageCell->Setup({.spriteProvider = iconCacheProvider().GetChestIcon(),
		.bottomLeftText = "?",
		.starsText = dropsRelics ? Format("{0}-{1}", lowestRank + 1, highestRank + 1) : ""});
}

void DungeonAreaInformationViewController::RestartPipProgress(const DungeonDifficultyData& difficulty) {
	steps = difficulty.GetWaveCount() - 1; // the boss wave has no step
	view->farmProgressView->SetupSteps(steps);
	ShowStep(0);
}

void DungeonAreaInformationViewController::OnVictory(BattleType battle) {
	if (battle != BattleType::None) ShowStep(currentStep + 1);
}

// After the last step the boss approaches, and his health bar takes this place.
void DungeonAreaInformationViewController::ShowStep(std::int32_t step) {
	currentStep = step;
	view->farmProgressView->SetStep(step);
	view->farmProgressView->object().SetActive(step < steps);
}

} // namespace critters

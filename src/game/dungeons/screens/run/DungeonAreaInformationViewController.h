#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/screens/run/DungeonAreaInformationView.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Runs the header of a dungeon run: shows what may drop, and the progress through the waves up to the boss.
class DungeonAreaInformationViewController final : public ViewController<DungeonAreaInformationView> {
public:
	explicit DungeonAreaInformationViewController(ViewControllerContext& context) : ViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnGameplayRestarted();
	void SetupImageCell(const DungeonLevelData& level);
	void RestartPipProgress(const DungeonDifficultyData& difficulty);
	void OnVictory(BattleType battle);
	void ShowStep(std::int32_t step);

	const DungeonsRepository& dungeonsRepository = Inject();
	IDungeonReader& dungeonCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	std::int32_t currentStep = 0;
	std::int32_t steps = 0;
};

} // namespace critters

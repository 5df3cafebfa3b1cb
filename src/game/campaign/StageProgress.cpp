#include "game/campaign/StageProgress.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/data/Economy.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

bool StageProgress::CountsDefeat(const AreaIndex& stage) const {
	return stage >= highestAchievedStage && !stage.captureStage && !isBossReady();
}

StageProgress StageProgress::AfterVictory(
	const AreaIndex& stage, std::int32_t waveIndex, const AreasManager& areas) const {
	const AreaIndex next = AreaIndex(stage).Next();
	if (stage.bossStage && !stage.IsLastStage()) return {next, next, 0};
	if (stage.bossStage || stage != highestAchievedStage) return {highestAchievedStage, next, progress};

	const WaveData* wave = areas.GetWave(stage, waveIndex);
	if (!wave) throw InvalidOperationException(Format("Wave data is null on {0} - {1}", stage, waveIndex));
	return {highestAchievedStage, currentStage, std::clamp(progress + wave->progressPerWaveBeaten, 0, Full)};
}

std::int32_t StageProgress::ProgressAfterDefeat(const AreaIndex& stage, const Economy& economy) const {
	// After losing to the boss, the player keeps the progress and may try again.
	if (stage.bossStage) return progress < 1 ? Full : progress;
	return std::clamp(progress - economy.ProgressPerWaveDefeat(), 0, Full);
}

std::string StageProgress::DescribeHarmlessDefeat(const std::string& battleId, const AreaIndex& stage) {
	return Format("BattleId: {0}. No progress to decrease. Stage: {1} | Boss Stage: {2} | Capture Stage: {3}", battleId,
		stage, stage.bossStage, stage.captureStage);
}

} // namespace critters

#include "game/leaderboards/screens/StageLeaderboardGridHandler.h"

#include "game/campaign/DifficultyManager.h"
#include "game/leaderboards/screens/cards/StageLeaderboardCardView.h"
#include "game/shell/menu/StageName.h"

namespace critters {

namespace {

// Validates the score, which was posted by another player's device and may come from a newer or a manipulated game.
bool IsKnownStage(std::int64_t score) {
	const AreaIndex last(AreaIndex::LastDifficulty, AreaIndex::LastArea, AreaIndex::LastLevel);
	if (score < 0 || score > last.ToScore()) return false;
	const AreaIndex stage = AreaIndex::FromScore(score);
	return stage.area <= last.area && stage.level <= last.level;
}

} // namespace

void StageLeaderboardGridHandler::SetCellDataSpecific(BaseLeaderboardCardView& card, const LeaderboardEntry& entry) {
	auto& stageCard = dynamic_cast<StageLeaderboardCardView&>(card);
	if (!IsKnownStage(entry.score)) return stageCard.SetScoreData("-", "", 0);
	const AreaIndex stage = AreaIndex::FromScore(entry.score);
	stageCard.SetScoreData(StageName(areasManager, stage),
		Localizer::Localize(difficultyManager.GetDifficulty(stage.difficulty).name).text(),
		static_cast<std::size_t>(stage.difficulty));
}

} // namespace critters

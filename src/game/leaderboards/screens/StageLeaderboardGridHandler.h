/*
 * Turns a progression score into a stage name and a difficulty name for a card. The two managers
 * provide the names, and the base class keeps the sources.
 */
#pragma once

#include "game/leaderboards/screens/BaseLeaderboardGridHandler.h"

namespace critters {

class AreasManager;
class DifficultyManager;

// Shows the entries of the progression leaderboard, whose scores are stages.
class StageLeaderboardGridHandler final : public BaseLeaderboardGridHandler {
public:
	StageLeaderboardGridHandler(
		Sources sources, const AreasManager& areasManager, const DifficultyManager& difficultyManager)
		: BaseLeaderboardGridHandler(std::move(sources)),
		  areasManager(areasManager),
		  difficultyManager(difficultyManager) {}

private:
	void SetCellDataSpecific(BaseLeaderboardCardView& card, const LeaderboardEntry& entry) override;

	// Both managers are held by reference and not owned, so they must outlive this handler.
	const AreasManager& areasManager;
	const DifficultyManager& difficultyManager;
};

} // namespace critters

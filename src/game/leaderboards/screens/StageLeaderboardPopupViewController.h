/*
 * Hooks the base leaderboard popup up to campaign progress. The injected managers are passed on to
 * the grid handler, which needs them to turn scores into names.
 */
#pragma once

#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/leaderboards/ProgressionLeaderboardService.h"
#include "game/leaderboards/screens/BaseLeaderboardPopupViewController.h"
#include "game/leaderboards/screens/StageLeaderboardGridHandler.h"

namespace critters {

// The leaderboard of the highest stage reached in the campaign.
class StageLeaderboardPopupViewController final : public BaseLeaderboardPopupViewController<StageLeaderboardPopupView> {
public:
	NAMED(StageLeaderboardPopupViewController);
	StageLeaderboardPopupViewController(ViewControllerContext& context, ProgressionLeaderboardService& service)
		: BaseLeaderboardPopupViewController(context, service) {}

private:
	std::shared_ptr<BaseLeaderboardGridHandler> CreateGridHandler(
		BaseLeaderboardGridHandler::Sources sources) override {
		return std::make_shared<StageLeaderboardGridHandler>(std::move(sources), areasManager, difficultyManager);
	}

	// These are initialized after the base class constructor has run, so CreateGridHandler can use
	// them only once construction is complete. The grid handler keeps references to the same
	// managers.
	const AreasManager& areasManager = Inject();
	const DifficultyManager& difficultyManager = Inject();
};

} // namespace critters

#include "game/leaderboards/ProgressionLeaderboardService.h"

#include "game/data/IRemoteConfig.h"
#include "game/leaderboards/LeaderboardContext.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/player/PlayerClient.h"

namespace critters {

void ProgressionLeaderboardService::Initialize() {
	if (remoteConfig.featureFlags().leaderboardEnabled) BaseLeaderboardService::Initialize();
}

std::int64_t ProgressionLeaderboardService::score() const {
	return boards.playerCache.highestAchievedStage().ToScore();
}

void ProgressionLeaderboardService::SetupLeaderboard() {
	// The score that is posted is the stage in the save, not the one in the cache.
	disposables.Add(boards.playerCache.highestAchievedStageBinder().Bind(
		this, [this] { UpdateScore(playerClient.achievedStage().ToScore()); }));
	if (score() > 0) SyncScore(score());
}

} // namespace critters

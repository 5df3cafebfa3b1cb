#include "game/leaderboards/DexLeaderboardService.h"

#include "game/dex/IDexReader.h"

namespace critters {

std::int64_t DexLeaderboardService::score() const { return dexCache.score().value(); }

void DexLeaderboardService::SetupLeaderboard() {
	disposables.Add(dexCache.score().Bind(this, [this](std::int64_t newScore) { UpdateScore(newScore); }));
	SyncScore(score());
}

} // namespace critters

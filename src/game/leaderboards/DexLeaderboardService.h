#pragma once

#include "game/leaderboards/BaseLeaderboardService.h"
#include "game/requests/BaseService.h"

#include <cstdint>

namespace critters {

class IDexReader;
class LeaderboardContext;

// The leaderboard of dex scores.
class DexLeaderboardService : public BaseLeaderboardService {
public:
	DexLeaderboardService(ServiceContext& context, LeaderboardContext& boards, IDexReader& dexCache)
		: BaseLeaderboardService("DexLeaderboardService", context, boards), dexCache(dexCache) {}

protected:
	const char* leaderboardId() const override { return "dex"; }
	std::int64_t score() const override;
	void SetupLeaderboard() override;

private:
	IDexReader& dexCache;
};

} // namespace critters

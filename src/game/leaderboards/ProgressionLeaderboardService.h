#pragma once

#include "game/leaderboards/BaseLeaderboardService.h"
#include "game/requests/BaseService.h"

#include <cstdint>

class LeaderboardContext;
class PlayerClient;

// Ranks players by the furthest stage of the campaign that they have reached. A feature flag turns it on.
class ProgressionLeaderboardService : public BaseLeaderboardService {
public:
	ProgressionLeaderboardService(ServiceContext& context, LeaderboardContext& boards, PlayerClient& playerClient)
		: BaseLeaderboardService("ProgressionLeaderboardService", context, boards), playerClient(playerClient) {}

	void Initialize() override;

protected:
	const char* leaderboardId() const override { return "progression"; }
	std::int64_t score() const override;
	void SetupLeaderboard() override;

private:
	PlayerClient& playerClient;
};

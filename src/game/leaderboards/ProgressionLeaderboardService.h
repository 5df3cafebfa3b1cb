#pragma once

#include "game/leaderboards/BaseLeaderboardService.h"
#include "game/requests/BaseService.h"

#include <cstdint>

namespace critters {

class LeaderboardContext;
class PlayerClient;

// The leaderboard of the highest stage reached in the campaign. It is enabled by a feature flag. Off as shipped.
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

} // namespace critters

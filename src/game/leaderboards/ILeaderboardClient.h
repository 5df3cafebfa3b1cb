#pragma once

#include "engine/tasks/Task.h"
#include "game/requests/BaseResponse.h"

#include <string>

// The leaderboards of the platform.
class ILeaderboardClient {
public:
	virtual ~ILeaderboardClient() = default;
	// Takes a player off a board.
	virtual Task<BaseResponse<>> RemoveEntity(
		std::string leaderboardId, std::string entityId, CancellationToken cancellation) = 0;
};

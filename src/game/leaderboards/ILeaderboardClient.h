#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/leaderboards/Entity.h"

#include <cstdint>
#include <string>
#include <vector>

namespace critters {

// The platform's leaderboards. A board is identified by its full id, an entity by the player's account id. Unlike other
// clients, a cancelled request throws instead of returning a response.
class ILeaderboardClient {
public:
	using Entity = Leaderboards::Entity;
	using Entities = std::vector<Entity>;

	virtual ~ILeaderboardClient() = default;

	// Returns the entities by rank. Every error of the platform is answered as "not found".
	virtual Task<BaseResponse<Entities>> FetchTopN(
		std::string leaderboardId, std::int32_t n, bool forceRefresh, CancellationToken cancellation) = 0;
	// These answer an error of the platform with its HTTP status.
	virtual Task<BaseResponse<Entity>> PostScore(
		std::string leaderboardId, std::string entityId, std::int64_t score, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<Entity>> GetEntity(
		std::string leaderboardId, std::string entityId, CancellationToken cancellation) = 0;
	// Removes a player from a board.
	virtual Task<BaseResponse<>> RemoveEntity(
		std::string leaderboardId, std::string entityId, CancellationToken cancellation) = 0;
};

} // namespace critters

#pragma once

#include "game/leaderboards/ILeaderboardClient.h"
#include "game/requests/BaseClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/ClientCache.h"
#include "game/requests/IClient.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/leaderboards/ILeaderboard.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace velmora {
class ILeaderboardsService;
}

namespace critters {

// Sends leaderboard requests to the platform, one at a time, and converts the results into responses. It caches the
// handle of each board for an hour.
class LeaderboardsClient : public BaseClient, public ILeaderboardClient, public IClient {
public:
	using Board = std::shared_ptr<Leaderboards::ILeaderboard>;

	explicit LeaderboardsClient(ILeaderboardsService& leaderboardsService) : leaderboardsService(leaderboardsService) {}

	Task<> Initialize(CancellationToken) override;
	Task<BaseResponse<Entities>> FetchTopN(
		std::string leaderboardId, std::int32_t n, bool forceRefresh, CancellationToken cancellation) override;
	Task<BaseResponse<Entity>> PostScore(
		std::string leaderboardId, std::string entityId, std::int64_t score, CancellationToken cancellation) override;
	Task<BaseResponse<Entity>> GetEntity(
		std::string leaderboardId, std::string entityId, CancellationToken cancellation) override;
	Task<BaseResponse<>> RemoveEntity(
		std::string leaderboardId, std::string entityId, CancellationToken cancellation) override;

	// Null when the platform has no such board. Fetching the handle is queued as well; a given ticket is used for it.
	Task<Board> GetLeaderboard(std::string leaderboardId, Token ticket = nullptr);
	// Empty when the platform reports an error.
	Task<std::optional<Entities>> FetchTopEntities(
		Board board, std::int32_t pageSize, bool forceRefresh, CancellationToken cancellation);

private:
	using EntityCall = std::function<Task<Result<Entity>>(Leaderboards::ILeaderboard& board)>;
	// Logs an error of the platform, other than "not found", and returns the code of the response.
	using ErrorReport = std::function<std::int32_t(const std::exception_ptr& error, std::int32_t status)>;

	Task<BaseResponse<Entities>> RequestTopN(
		std::string leaderboardId, std::int32_t n, bool forceRefresh, CancellationToken cancellation);
	Task<BaseResponse<Entity>> RequestEntity(
		std::string leaderboardId, EntityCall call, ErrorReport report, CancellationToken cancellation);

	ILeaderboardsService& leaderboardsService;
	ClientCache<Board> leaderboardCache;
};

} // namespace critters

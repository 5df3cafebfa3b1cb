#pragma once

#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/leaderboards/StrovaRecords.h"

namespace velmora {
class HttpFields;
class IPlatformNetworkingInternal;
} // namespace velmora

namespace velmora::Leaderboards {

// The REST client of the leaderboard service, Strova. Requests wait until the player is authenticated. Only HTTP status
// 200 counts as success; any other gives a LeaderboardException.
class StrovaApi : public Owned {
public:
	StrovaApi(std::shared_ptr<IPlatformNetworkingInternal> networking, Completion<> authenticated);

	Task<Result<StrovaResponse>> GetMemberScoreAndRank(std::string leaderboardId, std::string entityId);
	Task<Result<StrovaResponse>> GetMultipleMembersScoreAndRank(
		std::string leaderboardId, std::vector<std::string> entityIds);
	Task<Result<StrovaResponse>> GetMembersAroundMember(
		std::string leaderboardId, std::string entityId, std::int32_t pageSize);
	Task<Result<StrovaResponse>> GetTopNMembers(std::string leaderboardId, std::int32_t pageSize);
	Task<Result<StrovaUpsertScoreResponse>> UpsertScore(
		std::string leaderboardId, std::string entityId, std::int64_t score, std::int32_t scoreTtlInSeconds);

private:
	// Empty when an id would change the route.
	std::optional<std::string> UrlOf(std::initializer_list<std::string_view> segments) const;
	Task<Result<StrovaResponse>> GetRequest(
		std::string leaderboardId, std::optional<std::string> url, HttpFields query);
	Task<> PassGate();

	const std::shared_ptr<IPlatformNetworkingInternal> networking;
	const Completion<> authenticated;
	const std::string baseUrl;
};

} // namespace velmora::Leaderboards

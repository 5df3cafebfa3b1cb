#pragma once

#include "velmora/platform/leaderboards/ILeaderboard.h"
#include "velmora/platform/leaderboards/StrovaApi.h"
#include "velmora/platform/leaderboards/StrovaCache.h"

namespace velmora::Leaderboards {

// A leaderboard with JSON metadata: sends requests and updates the cache. A response or cache entry with unfit metadata
// counts as absent. It is stateless, so operations can overlap.
class JsonLeaderboard : public Owned, public ILeaderboardOf<JsonEntity> {
public:
	JsonLeaderboard(StrovaCache::Board board, MetadataCheck check, std::shared_ptr<StrovaApi> api,
		std::shared_ptr<StrovaCache> cache)
		: board(std::move(board)), check(check), api(std::move(api)), cache(std::move(cache)) {}

	Task<Result<JsonEntity>> FetchEntity(std::string entityId) override;
	Task<Result<Entities>> FetchEntities(std::vector<std::string> entityIds) override;
	Task<Result<Entities>> FetchEntitiesAroundEntity(std::string entityId, std::int32_t pageSize) override;
	Task<Result<Entities>> FetchTopEntities(std::int32_t pageSize) override;
	Task<Result<JsonEntity>> UpsertScore(
		std::string entityId, std::int64_t score, std::int32_t scoreTtlInSeconds) override;

	bool TryGetCachedEntity(const std::string& entityId, JsonEntity& entity) const override;
	bool TryGetCachedEntities(std::vector<std::string>& entityIds, Entities& entities) const override;
	bool TryGetCachedEntitiesAroundEntity(
		const std::string& entityId, Entities& entities, std::int32_t pageSize) const override;
	bool TryGetCachedTopEntities(Entities& entities, std::int32_t pageSize) const override;

private:
	// The exception of the first entry whose metadata do not fit, or null.
	std::exception_ptr MisfitIn(const Entities& entities) const;
	Result<Entities> MembersOf(const Result<StrovaResponse>& response) const;
	bool HasFound(bool isCached, Entities& entities) const;

	const StrovaCache::Board board;
	const MetadataCheck check;
	const std::shared_ptr<StrovaApi> api;
	const std::shared_ptr<StrovaCache> cache;
};

} // namespace velmora::Leaderboards

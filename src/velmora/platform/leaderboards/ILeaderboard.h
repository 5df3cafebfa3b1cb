#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/leaderboards/Entity.h"

namespace velmora::Leaderboards {

// The time to live of a score that never expires.
constexpr std::int32_t NoExpiry = -1;
constexpr std::int32_t MaxPageSize = 100;

// A leaderboard with entries of type E. Fetch... always sends a request, after the player was authenticated, and caches
// the result; failures hold a LeaderboardException. TryGetCached... sends no request and returns the last result of the
// corresponding fetch.
template<class E>
class ILeaderboardOf {
public:
	using Entities = std::vector<E>;

	virtual ~ILeaderboardOf() = default;

	virtual Task<Result<E>> FetchEntity(std::string entityId) = 0;
	virtual bool TryGetCachedEntity(const std::string& entityId, E& entity) const = 0;

	virtual Task<Result<Entities>> FetchEntities(std::vector<std::string> entityIds) = 0;
	// Sorts entityIds.
	virtual bool TryGetCachedEntities(std::vector<std::string>& entityIds, Entities& entities) const = 0;

	virtual Task<Result<Entities>> FetchEntitiesAroundEntity(std::string entityId, std::int32_t pageSize) = 0;
	virtual bool TryGetCachedEntitiesAroundEntity(
		const std::string& entityId, Entities& entities, std::int32_t pageSize) const = 0;

	virtual Task<Result<Entities>> FetchTopEntities(std::int32_t pageSize) = 0;
	virtual bool TryGetCachedTopEntities(Entities& entities, std::int32_t pageSize) const = 0;

	// Creates or overwrites the entry. The response contains no metadata, so the result holds the cached metadata, if
	// any.
	virtual Task<Result<E>> UpsertScore(std::string entityId, std::int64_t score, std::int32_t scoreTtlInSeconds) = 0;
};

// A leaderboard without metadata.
using ILeaderboard = ILeaderboardOf<Entity>;
template<class T>
using ITypedLeaderboard = ILeaderboardOf<TypedEntity<T>>;

} // namespace velmora::Leaderboards

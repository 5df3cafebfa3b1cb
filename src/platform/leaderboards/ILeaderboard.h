#pragma once

#include "engine/tasks/Task.h"
#include "platform/core/Result.h"
#include "platform/leaderboards/Entity.h"

namespace Velmora::Leaderboards {

// A score's time to live when it is to stay.
constexpr std::int32_t NoExpiry = -1;
constexpr std::int32_t MaxPageSize = 100;

// One leaderboard, whose entries are of the type E. A fetch always asks the service, once the player is authenticated,
// and caches what it gets; a failed result carries a LeaderboardException. A cached read sends nothing and answers with
// what the same fetch got last.
template<class E>
class ILeaderboardOf {
public:
	using Entities = std::vector<E>;

	virtual ~ILeaderboardOf() = default;

	virtual Task<Result<E>> FetchEntity(std::string entityId) = 0;
	virtual bool TryGetCachedEntity(const std::string& entityId, E& entity) const = 0;

	virtual Task<Result<Entities>> FetchEntities(std::vector<std::string> entityIds) = 0;
	// Sorts the ids.
	virtual bool TryGetCachedEntities(std::vector<std::string>& entityIds, Entities& entities) const = 0;

	virtual Task<Result<Entities>> FetchEntitiesAroundEntity(std::string entityId, std::int32_t pageSize) = 0;
	virtual bool TryGetCachedEntitiesAroundEntity(
		const std::string& entityId, Entities& entities, std::int32_t pageSize) const = 0;

	virtual Task<Result<Entities>> FetchTopEntities(std::int32_t pageSize) = 0;
	virtual bool TryGetCachedTopEntities(Entities& entities, std::int32_t pageSize) const = 0;

	// Creates or replaces the entry. The response has no metadata: a typed result holds what was cached, if anything.
	virtual Task<Result<E>> UpsertScore(std::string entityId, std::int64_t score, std::int32_t scoreTtlInSeconds) = 0;
};

// For entries without metadata.
using ILeaderboard = ILeaderboardOf<Entity>;
template<class T>
using ITypedLeaderboard = ILeaderboardOf<TypedEntity<T>>;

} // namespace Velmora::Leaderboards

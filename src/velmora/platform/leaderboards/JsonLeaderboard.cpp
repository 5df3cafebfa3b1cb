#include "velmora/platform/leaderboards/JsonLeaderboard.h"

#include "velmora/platform/leaderboards/LeaderboardException.h"

#include <algorithm>

namespace velmora::Leaderboards {

namespace {

using Entities = JsonLeaderboard::Entities;

std::exception_ptr PageSizeError(std::int32_t pageSize) {
	if (pageSize >= 1 && pageSize <= MaxPageSize) return nullptr;
	return std::make_exception_ptr(ArgumentException("pageSize: page size must be between 1 and 100"));
}

} // namespace

std::exception_ptr JsonLeaderboard::MisfitIn(const Entities& entities) const {
	try {
		std::ranges::for_each(entities, check);
		return nullptr;
	} catch (const JsonException&) {
		return std::current_exception();
	}
}

// A successful response without usable members is treated as "not found".
Result<Entities> JsonLeaderboard::MembersOf(const Result<StrovaResponse>& response) const {
	if (!response.IsSuccessful()) return response.exception();
	const Entities& members = response.value().members;
	const std::exception_ptr misfit = MisfitIn(members);
	if (members.empty() || misfit) return LeaderboardException::NotFound(misfit);
	return members;
}

Task<Result<JsonEntity>> JsonLeaderboard::FetchEntity(std::string entityId) {
	const Result<Entities> members = MembersOf(co_await api->GetMemberScoreAndRank(board.id, std::move(entityId)));
	if (!members.IsSuccessful()) co_return members.exception();
	cache->CacheMemberScoreAndRank(board, members.value().front());
	co_return members.value().front();
}

Task<Result<Entities>> JsonLeaderboard::FetchEntities(std::vector<std::string> entityIds) {
	const auto members = MembersOf(co_await api->GetMultipleMembersScoreAndRank(board.id, std::move(entityIds)));
	if (members.IsSuccessful()) cache->CacheMultipleMembersScoreAndRank(board, members.value());
	co_return members;
}

Task<Result<Entities>> JsonLeaderboard::FetchEntitiesAroundEntity(std::string entityId, std::int32_t pageSize) {
	if (const auto error = PageSizeError(pageSize)) co_return error;
	const auto members = MembersOf(co_await api->GetMembersAroundMember(board.id, entityId, pageSize));
	if (members.IsSuccessful()) cache->CacheMembersAroundMember(board, entityId, pageSize, members.value());
	co_return members;
}

Task<Result<Entities>> JsonLeaderboard::FetchTopEntities(std::int32_t pageSize) {
	if (const auto error = PageSizeError(pageSize)) co_return error;
	const auto members = MembersOf(co_await api->GetTopNMembers(board.id, pageSize));
	if (members.IsSuccessful()) cache->CacheTopNMembers(board, pageSize, members.value());
	co_return members;
}

Task<Result<JsonEntity>> JsonLeaderboard::UpsertScore(
	std::string entityId, std::int64_t score, std::int32_t scoreTtlInSeconds) {
	const auto response = co_await api->UpsertScore(board.id, entityId, score, scoreTtlInSeconds);
	if (!response.IsSuccessful()) co_return response.exception();
	const std::optional<EntityUpdate>& update = response.value().entityUpdate;
	if (!update || update->id != entityId) co_return LeaderboardException::NotFound();

	JsonEntity cached;
	TryGetCachedEntity(entityId, cached);
	const JsonEntity merged{{entityId, score, update->rank}, cached.metadata};
	cache->CacheMemberScoreAndRank(board, merged);
	co_return merged;
}

// Clears the output of a cache read that found nothing usable.
bool JsonLeaderboard::HasFound(bool isCached, Entities& entities) const {
	if (isCached && !MisfitIn(entities)) return true;
	entities.clear();
	return false;
}

bool JsonLeaderboard::TryGetCachedEntity(const std::string& entityId, JsonEntity& entity) const {
	if (cache->TryGetMemberScoreAndRank(board, entityId, entity) && !MisfitIn({entity})) return true;
	entity = {};
	return false;
}

bool JsonLeaderboard::TryGetCachedEntities(std::vector<std::string>& entityIds, Entities& entities) const {
	return HasFound(cache->TryGetMultipleMembersScoreAndRank(board, entityIds, entities), entities);
}

bool JsonLeaderboard::TryGetCachedEntitiesAroundEntity(
	const std::string& entityId, Entities& entities, std::int32_t pageSize) const {
	return HasFound(cache->TryGetMembersAroundMember(board, entityId, pageSize, entities), entities);
}

bool JsonLeaderboard::TryGetCachedTopEntities(Entities& entities, std::int32_t pageSize) const {
	return HasFound(cache->TryGetCacheTopNMembers(board, pageSize, entities), entities);
}

} // namespace velmora::Leaderboards

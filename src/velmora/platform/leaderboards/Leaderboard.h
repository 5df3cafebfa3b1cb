#pragma once

#include "velmora/platform/leaderboards/ILeaderboard.h"

namespace velmora::Leaderboards {

// Adapts a leaderboard with JSON metadata to the caller's entry type.
template<class E>
class Leaderboard : public ILeaderboardOf<E> {
public:
	using Entities = std::vector<E>;

	explicit Leaderboard(std::shared_ptr<ILeaderboardOf<JsonEntity>> board) : board(std::move(board)) {}

	Task<Result<E>> FetchEntity(std::string entityId) override {
		return Converted<E>(board->FetchEntity(std::move(entityId)));
	}
	Task<Result<Entities>> FetchEntities(std::vector<std::string> entityIds) override {
		return Converted<Entities>(board->FetchEntities(std::move(entityIds)));
	}
	Task<Result<Entities>> FetchEntitiesAroundEntity(std::string entityId, std::int32_t pageSize) override {
		return Converted<Entities>(board->FetchEntitiesAroundEntity(std::move(entityId), pageSize));
	}
	Task<Result<Entities>> FetchTopEntities(std::int32_t pageSize) override {
		return Converted<Entities>(board->FetchTopEntities(pageSize));
	}
	Task<Result<E>> UpsertScore(std::string entityId, std::int64_t score, std::int32_t scoreTtlInSeconds) override {
		return Converted<E>(board->UpsertScore(std::move(entityId), score, scoreTtlInSeconds));
	}

	bool TryGetCachedEntity(const std::string& entityId, E& entity) const override {
		return Read<JsonEntity>(entity, [&](auto& cached) { return board->TryGetCachedEntity(entityId, cached); });
	}
	bool TryGetCachedEntities(std::vector<std::string>& entityIds, Entities& entities) const override {
		return Read(entities, [&](auto& cached) { return board->TryGetCachedEntities(entityIds, cached); });
	}
	bool TryGetCachedEntitiesAroundEntity(
		const std::string& entityId, Entities& entities, std::int32_t pageSize) const override {
		return Read(entities,
			[&](auto& cached) { return board->TryGetCachedEntitiesAroundEntity(entityId, cached, pageSize); });
	}
	bool TryGetCachedTopEntities(Entities& entities, std::int32_t pageSize) const override {
		return Read(entities, [&](auto& cached) { return board->TryGetCachedTopEntities(cached, pageSize); });
	}

private:
	static E Convert(const JsonEntity& entity) {
		if constexpr (std::is_same_v<E, Entity>)
			return entity;
		else
			return ToTypedEntity<decltype(E::metadata)>(entity);
	}
	static Entities Convert(const std::vector<JsonEntity>& entities) {
		Entities converted;
		for (const JsonEntity& entity : entities) converted.push_back(Convert(entity));
		return converted;
	}

	template<class To, class From>
	static Task<Result<To>> Converted(Task<Result<From>> operation) {
		const Result<From> result = co_await std::move(operation);
		if (!result.IsSuccessful()) co_return Result<To>::Error(result.exception());
		co_return Result<To>::Success(Convert(result.value()));
	}
	template<class From = std::vector<JsonEntity>, class To, class TryGet>
	static bool Read(To& output, TryGet tryGet) {
		From cached;
		const bool isCached = tryGet(cached);
		output = Convert(cached);
		return isCached;
	}

	const std::shared_ptr<ILeaderboardOf<JsonEntity>> board;
};

} // namespace velmora::Leaderboards

#pragma once

#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/leaderboards/Leaderboard.h"

namespace velmora {

// Gives access to leaderboards by id, such as "tarnivo:production:dex:Global". Fetch sends no request, so its task
// completes immediately. Leaderboards with the same id and metadata type share their cache.
class ILeaderboardsService {
public:
	virtual ~ILeaderboardsService() = default;

	virtual Task<std::shared_ptr<Leaderboards::ILeaderboard>> Fetch(std::string leaderboardId) = 0;

	// T is the type of the entries' metadata: a record with a string constant TypeName, which becomes part of the cache
	// keys.
	template<class T>
	Task<std::shared_ptr<Leaderboards::ITypedLeaderboard<T>>> Fetch(std::string leaderboardId) {
		Completion<std::shared_ptr<Leaderboards::ITypedLeaderboard<T>>> board;
		board.TrySet(
			std::make_shared<Leaderboards::Leaderboard<Leaderboards::TypedEntity<T>>>(Open(std::move(leaderboardId),
				T::TypeName, [](const Leaderboards::JsonEntity& entity) { Leaderboards::ToTypedEntity<T>(entity); })));
		return board.Wait();
	}

protected:
	virtual std::shared_ptr<Leaderboards::ITypedLeaderboard<JsonValue>> Open(
		std::string leaderboardId, std::string metadataType, Leaderboards::MetadataCheck check) = 0;
};

} // namespace velmora

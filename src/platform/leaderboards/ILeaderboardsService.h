#pragma once

#include "engine/tasks/Completion.h"
#include "platform/leaderboards/Leaderboard.h"

namespace Velmora {

// Hands out leaderboards by id, such as "tarnivo:production:dex:Global". That takes no request: the tasks have ended
// when the calls return. Boards of one id and metadata type share their cached entries.
class ILeaderboardsService {
public:
	virtual ~ILeaderboardsService() = default;

	virtual Task<std::shared_ptr<Leaderboards::ILeaderboard>> Fetch(std::string leaderboardId) = 0;

	// T is a record with a constant text TypeName, which is part of its cache keys.
	template<class T>
	Task<std::shared_ptr<Leaderboards::ITypedLeaderboard<T>>> Fetch(std::string leaderboardId) {
		Completion<std::shared_ptr<Leaderboards::ITypedLeaderboard<T>>> board;
		board.TrySet(std::make_shared<Leaderboards::Leaderboard<Leaderboards::TypedEntity<T>>>(
			Open(std::move(leaderboardId), T::TypeName)));
		return board.Wait();
	}

protected:
	virtual std::shared_ptr<Leaderboards::ITypedLeaderboard<JsonValue>> Open(
		std::string leaderboardId, std::string metadataType) = 0;
};

} // namespace Velmora

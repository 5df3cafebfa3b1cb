#pragma once

#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/ILeaderboardsWriter.h"
#include "game/leaderboards/Leaderboard.h"
#include "game/requests/BaseCache.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/collections/OrderedSet.h"

#include <string>

namespace critters {

// The cache of the leaderboards: the last loaded page of each, and whether it must be loaded again. It is not saved.
class LeaderboardsCache : public BaseCache, public ILeaderboardsWriter {
public:
	LeaderboardsCache() { DisposeWithCache(updatedEvent, dirtyEvent); }

	IEventBinder<Leaderboard>& leaderboardUpdatedEvent() const override { return updatedEvent; }
	IEventBinder<Leaderboard>& leaderboardDirtyEvent() const override { return dirtyEvent; }
	Leaderboard GetLeaderboard(const LeaderboardId& id, LeaderboardType type) const override;
	bool IsLoading(const LeaderboardId& id, LeaderboardType type) const override;
	LeaderboardState GetState(const LeaderboardId& id, LeaderboardType type, DateTime now) const override;

	void UpdateLeaderboard(const Leaderboard& leaderboard) override;
	[[nodiscard]] Token GetLoadToken(const LeaderboardId& id, LeaderboardType type) override;
	void MarkDirty(const LeaderboardId& id, LeaderboardType type) override;

private:
	// Keyed by the full id of a board's global or server variant.
	OrderedMap<std::string, Leaderboard> leaderboards;
	OrderedSet<std::string> leaderboardsLoading;
	OrderedSet<std::string> dirtyLeaderboards;
	mutable BindableEvent<Leaderboard> updatedEvent{true};
	mutable BindableEvent<Leaderboard> dirtyEvent{true};
};

} // namespace critters

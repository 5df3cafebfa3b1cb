#pragma once

#include "game/leaderboards/Leaderboard.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

// Undefined means never loaded, Dirty that a score was posted since, and Outdated that it was loaded more than an hour
// ago, or could not be loaded.
ENUM(LeaderboardState, Undefined, Loading, Loaded, Dirty, Outdated);

// Read access to the last loaded page of each leaderboard.
class ILeaderboardsReader {
public:
	virtual ~ILeaderboardsReader() = default;

	virtual IEventBinder<Leaderboard>& leaderboardUpdatedEvent() const = 0;
	// Raised with the board as it was last loaded, or with an empty one.
	virtual IEventBinder<Leaderboard>& leaderboardDirtyEvent() const = 0;
	// Returns an empty board if it was never loaded.
	virtual Leaderboard GetLeaderboard(const LeaderboardId& id, LeaderboardType type) const = 0;
	virtual bool IsLoading(const LeaderboardId& id, LeaderboardType type) const = 0;
	virtual LeaderboardState GetState(const LeaderboardId& id, LeaderboardType type, DateTime now) const = 0;
};

} // namespace critters

#pragma once

#include "base/events/BindableEvent.h"
#include "game/leaderboards/Leaderboard.h"

// Undefined: never loaded. Dirty: a score was posted since. Outdated: loaded more than an hour ago.
ENUM(LeaderboardState, Undefined, Loading, Loaded, Dirty, Outdated);

// The last loaded page of each leaderboard.
class ILeaderboardsReader {
public:
	virtual ~ILeaderboardsReader() = default;

	virtual IEventBinder<Leaderboard>& leaderboardUpdatedEvent() const = 0;
	// Carries the board as it was last loaded, or one without entries.
	virtual IEventBinder<Leaderboard>& leaderboardDirtyEvent() const = 0;
	// An empty board when it was never loaded.
	virtual Leaderboard GetLeaderboard(const LeaderboardId& id, LeaderboardType type) const = 0;
	virtual bool IsLoading(const LeaderboardId& id, LeaderboardType type) const = 0;
	virtual LeaderboardState GetState(const LeaderboardId& id, LeaderboardType type, DateTime now) const = 0;
};

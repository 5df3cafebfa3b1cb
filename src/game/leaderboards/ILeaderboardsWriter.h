#pragma once

#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/Leaderboard.h"
#include "velmora/base/events/BindToken.h"

namespace critters {

// Stores the loaded leaderboards that the screens show.
class ILeaderboardsWriter : public ILeaderboardsReader {
public:
	virtual void UpdateLeaderboard(const Leaderboard& leaderboard) = 0;
	// The board is in the Loading state until the token is disposed.
	[[nodiscard]] virtual Token GetLoadToken(const LeaderboardId& id, LeaderboardType type) = 0;
	// Marks the board as changed on the server.
	virtual void MarkDirty(const LeaderboardId& id, LeaderboardType type) = 0;
};

} // namespace critters

#pragma once

#include "base/events/BindToken.h"
#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/Leaderboard.h"

// Stores loaded leaderboards for the screens.
class ILeaderboardsWriter : public ILeaderboardsReader {
public:
	virtual void UpdateLeaderboard(const Leaderboard& leaderboard) = 0;
	// The board counts as loading until the token is disposed.
	[[nodiscard]] virtual Token GetLoadToken(const LeaderboardId& id, LeaderboardType type) = 0;
	// The board has changed on the server.
	virtual void MarkDirty(const LeaderboardId& id, LeaderboardType type) = 0;
};

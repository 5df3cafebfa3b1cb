#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/time/DateTime.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

class EnrichedPlayerProfile;

ENUM(LeaderboardType, Undefined, Global, Server);

// The ids of a leaderboard's two variants: all players, and the players of one server.
struct LeaderboardId {
	std::string globalId;
	std::string serverId;

	bool operator==(const LeaderboardId&) const = default;
};

std::uint64_t KeyHash(const LeaderboardId& id);

struct LeaderboardEntry {
	std::int64_t score = 0;
	std::int32_t rank = -1;
	std::shared_ptr<EnrichedPlayerProfile> playerProfile;
};

// A leaderboard as it was last fetched.
struct Leaderboard {
	// Special values of myIndex.
	static constexpr std::int32_t MyEntryIsLast = -1; // the player is not among the best; their entry was appended
	static constexpr std::int32_t NotLoaded = -2;

	LeaderboardId id;
	DateTime lastUpdated;
	LeaderboardType leaderboardType{};
	std::vector<LeaderboardEntry> entries;
	std::int32_t myIndex = 0; // the index of the player's own entry, or one of the special values

	static Leaderboard WithoutEntries(const LeaderboardId& id, LeaderboardType type, DateTime lastUpdated) {
		return {id, lastUpdated, type, {}, NotLoaded};
	}

	// Returns an entry without a rank when the board is empty.
	LeaderboardEntry GetMyEntryOrDefault() const;
	LeaderboardEntry myEntry() const { return GetMyEntryOrDefault(); }
	// The score of the second-last entry.
	std::int64_t GetLastScore() const;
};

} // namespace critters
